import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { errorMessage, withAdvice } from '#/api/error-text';
import { ROOT } from '#/api/keys';
import { untilRefreshed } from '#/api/read';
import { MAX_TIMER_MS } from '#/platform/clock';
import { confirm } from '#/platform/dialogs';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useAuth } from '#/session/auth';
import { showNotice } from '#/ui/notices';
import { endLiveSession, fetchJoinTokenAs, fetchLiveSession, startLiveSession } from './api';
import { callWarning, useCall } from './call';
import { isLessonEndedError } from './rules';

const LIVE_SESSIONS = [ROOT.liveSessions];
const RENEW_BEFORE_MS = 60_000;

/** Polled until the session has started, for those who are waiting. Its end arrives as an event. */
export const useLiveSession = (lessonId: string | null | undefined) =>
  useQuery({
    queryKey: [...LIVE_SESSIONS, lessonId],
    queryFn: () => fetchLiveSession(lessonId ?? ''),
    enabled: Boolean(lessonId),
    refetchInterval: (query) => (query.state.data?.status === 'STARTED' ? untilRefreshed(query) : 5000),
  });

export const useJoinToken = (lessonId: string | null | undefined, displayName: string, enabled: boolean) =>
  useQuery({
    queryKey: [...LIVE_SESSIONS, lessonId, 'join-token'],
    queryFn: () => fetchJoinTokenAs(lessonId ?? '', displayName),
    enabled: enabled && Boolean(lessonId),
    // A running call keeps its token when the schedule is refreshed. The next call gets a new one.
    staleTime: 'static',
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnMount: false,
    refetchOnReconnect: false,
    refetchInterval: ({ state }) => {
      const left = Date.parse(state.data?.expiresAt ?? '') - RENEW_BEFORE_MS - Date.now();
      return left > 0 && Math.min(left, MAX_TIMER_MS);
    },
    retry: (failures, error) => failures < 1 && !isLessonEndedError(error),
  });

export function useEndLiveSession() {
  const client = useQueryClient();
  return useMutation({
    mutationFn: endLiveSession,
    onSuccess: () => void client.invalidateQueries({ queryKey: LIVE_SESSIONS }),
  });
}

const NOT_A_LESSON_YET = 'Ta prośba nie jest jeszcze lekcją. Potwierdź ją, aby otworzyć pokój.';

const LEAVE_OTHER = {
  title: 'Opuścić trwającą lekcję?',
  message: 'Jesteś w pokoju innej lekcji. Gdy z niego wyjdziesz, otworzy się nowy.',
  confirm: 'Opuść',
  cancel: 'Zostań',
  destructive: true,
};

const failureText = (failure: unknown) =>
  withAdvice(
    errorMessage(failure, isLessonEndedError(failure) ? 'Lekcja została zakończona' : 'Nie udało się wejść do pokoju.'),
    failure,
  );

/**
 * Opens a lesson's room. Staff start the session first, so that it is running when the call connects. People who are in
 * another lesson are asked first, and teachers close that one before. `enter` resolves to whether a call has opened.
 */
export function useEnterRoom() {
  const client = useQueryClient();
  const { call, open, leaveFor } = useCall();
  const isStaff = useAuth().user?.isStaff ?? false;
  const [pending, setPending] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const start = async (id: string) => {
    if (isStaff && (await fetchLiveSession(id)).status !== 'STARTED') await startLiveSession(id);
    void client.invalidateQueries({ queryKey: LIVE_SESSIONS });
    open(id);
  };
  const startLater = (id: string) => () => {
    showNotice({ title: 'Otwieram pokój następnej lekcji…' });
    start(id).catch((failure) => showNotice({ title: failureText(failure), tone: 'error' }));
  };

  const enter = async ({ id, awaiting }: Pick<ScheduledLesson, 'id' | 'awaiting'>): Promise<boolean> => {
    setError(awaiting ? NOT_A_LESSON_YET : null);
    if (awaiting) return false;
    if (callWarning() && call?.liveSessionId !== id) {
      if (!(await confirm(LEAVE_OTHER))) return false;
      if (isStaff && callWarning()) {
        leaveFor(startLater(id));
        return true;
      }
    }
    setPending(true);
    try {
      await start(id);
      return true;
    } catch (failure) {
      setError(failureText(failure));
      return false;
    } finally {
      setPending(false);
    }
  };

  return { enter, pending, error, clearError: () => setError(null) };
}
