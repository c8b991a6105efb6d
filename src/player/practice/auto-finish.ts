import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useOnline } from '#/api/online';
import { useStore } from '#/api/store';
import { finishRetryDelayMs } from '#/learning/sessions/failures';
import type { PracticeSession } from '#/learning/sessions/types';
import { atDeadline } from './bar/time';
import type { Player } from './player';
import { allAnswered } from './state';

/** Long enough for a response to arrive before the end on a bad connection. */
const LAST_CALL_MS = 10_000;
const LOST_AGAIN_MS = 1000;

/** Whether that is left of the session's time, or less, by the clock as it was read last. */
function useTimeUp(session: PracticeSession | null, leftMs = 0): boolean {
  const { deadlineAt, clockOffsetMs = 0 } = session ?? {};
  const clock = `${deadlineAt} ${clockOffsetMs}`;
  const [ended, end] = useState<string | null>(null);
  useEffect(
    () => atDeadline(deadlineAt, clockOffsetMs + leftMs, () => end(clock)),
    [deadlineAt, clockOffsetMs, leftMs, clock],
  );
  return ended === clock;
}

/** Reads how much time is left whenever the app or the connection comes back, and when it is called: until it works. */
function useTimeCheck(player: Player, sessionId: string | undefined) {
  const { refetch } = useQuery({
    queryKey: ['session time', sessionId],
    queryFn: player.checkTime,
    // The player has just read the session.
    initialData: true,
    staleTime: Infinity,
    refetchOnWindowFocus: 'always',
    refetchOnReconnect: 'always',
  });
  return () => void refetch();
}

/** Hands in by itself a session with every question answered, and one whose time is up. */
export function useAutoFinish(player: Player) {
  const state = useStore(player);
  const { session, phase, current, error, finishFailures } = state;
  const isOnline = useOnline();

  const isComplete = session?.status === 'FINISHED' || (current === null && allAnswered(state));
  const isDone = phase === 'playing' && isComplete && !error;
  useEffect(() => {
    if (isDone) void player.finish();
  }, [player, isDone]);

  const checkTime = useTimeCheck(player, session?.id);
  const isOver = useTimeUp(session);
  const isLastCall = useTimeUp(session, LAST_CALL_MS);
  // What has no reply by now goes again at once, and until it arrives: soon the school takes it no more.
  const isPressing = isLastCall && isOnline && phase === 'playing' && Object.keys(state.pending).length > 0;
  useEffect(() => {
    if (!isPressing) return;
    void player.sendLost();
    const timer = setInterval(() => void player.sendLost(), LOST_AGAIN_MS);
    return () => clearInterval(timer);
  }, [player, isPressing]);

  // The first try tells the student what is going on, whatever the connection. Then it is tried until it works.
  const isDue = isOver && phase === 'playing' && (isOnline || finishFailures === 0);
  useEffect(() => {
    if (!isDue) return;
    const waitMs = finishFailures > 0 ? finishRetryDelayMs(finishFailures) : 0;
    const timer = setTimeout(() => void player.endOnTime(), waitMs);
    return () => clearTimeout(timer);
  }, [player, isDue, finishFailures]);
  return { isOver, checkTime };
}
