import { Clock } from '#/player/bar/Clock';
import { Points } from '#/player/bar/Points';
import { ProgressBar } from '#/player/bar/ProgressBar';
import { remainingMs } from '#/player/bar/time';
import { Text, StreakBadge } from '#/ui';
import { answeredCount, progressOf } from '../state/reading';
import type { PlayerState } from '../state/types';

type SessionBarProps = { state: PlayerState; streak: { days: number; todayDone: boolean } | null };

/** How far a session is, and what counts in it: the time, the points or the questions. */
export function SessionBar({ state, streak }: SessionBarProps) {
  const { session, items, points, gain } = state;
  const [done, total] = [answeredCount(state), items.length];
  const isTimed = remainingMs(session?.deadlineAt, 0) !== null;
  return (
    <>
      <ProgressBar value={progressOf(state)} done={done} total={total} />
      {session?.kind === 'TEST' && isTimed ? (
        <Clock deadlineAt={session.deadlineAt} offsetMs={session.clockOffsetMs} />
      ) : session?.kind !== 'TEST' && session?.gamification ? (
        <>
          <Points points={points} gain={gain} />
          {streak && <StreakBadge size="sm" days={streak.days} todayDone={streak.todayDone} />}
        </>
      ) : (
        <Text variant="caption" weight={600} tone="muted2">
          {Math.min(done + 1, total)} / {total}
        </Text>
      )}
    </>
  );
}
