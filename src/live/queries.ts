import { queryOptions, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useNavigation } from 'expo-router';
import { ROOT } from '#/api/keys';
import { ApiError } from '#/api/problems';
import { untilRefreshed } from '#/api/read';
import { useKeyedMutation } from '#/api/send-once';
import { MAX_TIMER_MS } from '#/platform/clock';
import { confirm } from '#/platform/dialogs';
import { openWindows } from '#/platform/window/ModalWindow';
import { getLesson } from '#/scheduling/lessons/api';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useAuth } from '#/session/auth';
import { showNotice } from '#/ui/notices';
import { tellLost, useSheetWrite } from '#/ui/sheet-write';
import { endLiveSession, fetchJoinTokenAs, fetchLiveSession, startLiveSession } from './api';
import { callWarning, openCallId, useCall } from './call';
import { endedText, isLessonEndedError } from './rules';

const LIVE_SESSIONS_KEY = [ROOT.liveSessions];
const RENEW_BEFORE_MS = 60_000;

export const liveSessionOf = (lessonId: string | null | undefined) =>
  queryOptions({
    queryKey: [...LIVE_SESSIONS_KEY, lessonId],
    queryFn: () => fetchLiveSession(lessonId ?? ''),
    enabled: Boolean(lessonId),
  });

/** Polled until the session has started, for those who are waiting. Its end arrives as an event. */
export const useLiveSession = (lessonId: string | null | undefined) =>
  useQuery({
    ...liveSessionOf(lessonId),
    refetchInterval: (query) => (query.state.data?.status === 'STARTED' ? untilRefreshed(query) : 5000),
  });

const joinTokenKey = (lessonId: string | null | undefined) => [...LIVE_SESSIONS_KEY, lessonId, 'join-token'];

/** For a room that didn't let the person in: the call comes in anew, with another token. */
export const renewJoinToken = (client: QueryClient, lessonId: string) =>
  client.resetQueries({ queryKey: joinTokenKey(lessonId) });

export const useJoinToken = (lessonId: string | null | undefined, displayName: string, enabled: boolean) =>
  useQuery({
    queryKey: joinTokenKey(lessonId),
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

const readAgain = (client: QueryClient) => void client.invalidateQueries({ queryKey: LIVE_SESSIONS_KEY });

export const useEndLiveSession = () => useKeyedMutation(endLiveSession, { done: readAgain, unsure: readAgain });

const NOT_A_LESSON_YET = 'Ta prośba nie jest jeszcze lekcją. Potwierdź ją, aby otworzyć pokój.';

const LEAVE_OTHER = {
  title: 'Opuścić trwającą lekcję?',
  message: 'Jesteś w pokoju innej lekcji. Gdy z niego wyjdziesz, otworzy się nowy.',
  confirm: 'Opuść',
  cancel: 'Zostań',
  destructive: true,
};

const NOT_ENTERED = 'Nie udało się wejść do pokoju.';
/** The lesson that the teacher has just left may go on. */
const NEXT_NOT_OPENED = 'Nie udało się otworzyć pokoju następnej lekcji.';

/** For a teacher who has gone on to something else since. */
const STARTED = { title: 'Pokój lekcji jest otwarty', body: 'Wejdziesz do niego ze szczegółów lekcji.' };

/**
 * Opens a lesson's room. Staff start the session first, so that it is running when the call connects. People who are in
 * another lesson are asked first, and teachers close that one before. Whoever leaves the sheet or the screen meanwhile,
 * opens a sheet over it or enters another room stays where they are. `enter` resolves to whether a call has opened, or
 * will by itself.
 */
export function useEnterRoom(isOpen = true) {
  const client = useQueryClient();
  const navigation = useNavigation();
  const { call, open, leaveFor } = useCall();
  const isStaff = useAuth().user?.isStaff ?? false;
  // The lobby can be reached without a connection, and waits for it.
  const { run, busy, error, clearError } = useSheetWrite(isOpen, '');

  const start = async (id: string) => {
    try {
      if (isStaff && (await fetchLiveSession(id)).status !== 'STARTED') await startLiveSession(id);
    } catch (failure) {
      if (!isLessonEndedError(failure)) throw failure;
      // Perhaps it was cancelled, and the event hasn't arrived.
      throw new ApiError(endedText(await getLesson(id).catch(() => undefined)), 409);
    }
    readAgain(client);
  };
  /** Gives whether it has opened: a late reply takes nobody out of a call that has begun since `before` was open. */
  const openAfter = (before: string | undefined, id: string) => {
    const now = openCallId();
    // A teacher's room is left before, so this one was entered since.
    const hasJoined = isStaff && callWarning() !== undefined;
    const isFree = now === undefined || now === id || (now === before && !hasJoined);
    if (isFree) open(id);
    return isFree;
  };
  const startLater = (id: string) => () => {
    showNotice({ title: 'Otwieram pokój następnej lekcji…' });
    start(id).then(
      () => openAfter(undefined, id) || showNotice(STARTED),
      (failure) => tellLost(NEXT_NOT_OPENED, failure),
    );
  };

  const enter = async ({ id, awaiting }: Pick<ScheduledLesson, 'id' | 'awaiting'>): Promise<boolean> => {
    clearError();
    if (!awaiting && callWarning() && call?.liveSessionId !== id) {
      if (!(await confirm(LEAVE_OTHER))) return false;
      if (isStaff && callWarning()) {
        leaveFor(startLater(id));
        return true;
      }
    }
    const before = openCallId();
    const windows = openWindows();
    let hasOpened = false;
    await run({
      check: () => (awaiting ? NOT_A_LESSON_YET : null),
      send: () => start(id),
      lost: NOT_ENTERED,
      done: () => {
        const isStillHere = navigation.isFocused() && openWindows() <= windows;
        hasOpened = isStillHere && openAfter(before, id);
      },
      notice: () => (hasOpened ? null : STARTED),
    });
    return hasOpened;
  };

  return { enter, pending: busy !== null, error, clearError };
}
