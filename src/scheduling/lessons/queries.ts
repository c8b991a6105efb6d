import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { statusOf } from '#/api/problems';
import { untilRefreshed } from '#/api/read';
import { previewTermProposal } from '../proposals/api';
import type { Term } from '../terms/types';
import { useScheduleMutation } from '../writing/mutation';
import {
  cancelLesson,
  completeLesson,
  createLesson,
  deleteLesson,
  getCancellationPreview,
  getChargeQuote,
  getLesson,
  getLessonHistory,
  getNextLesson,
  listLessons,
  moveLesson,
  noShowLesson,
  replaceLesson,
  revertLesson,
  updateLessonTopic,
  type MoveScope,
  type NextLessonQuery,
  type TopicChanges,
} from './api';
import { lessonKeys, msToPhaseChange, putLesson, putLessons } from './cache';
import { fresher } from './state';
import type { LessonQuery, ScheduledLesson } from './types';

const LIST_POLL_MS = 60_000;

/**
 * The wait until lessons are fetched again: for their next change of phase, `pollMs` at most. It counts from the last
 * fetch, or a redraw between the change and the fetch would call the fetch off.
 */
function untilRefetch(lessons: ScheduledLesson[], fetchedAt: number, pollMs = Infinity): number {
  const wait = Math.min(pollMs, msToPhaseChange(lessons, fetchedAt) ?? pollMs);
  const left = fetchedAt + wait - Date.now();
  return left > 0 ? left : pollMs;
}

/** Fetched again every `pollMs` and when a listed lesson changes its phase; 0 leaves it at the first fetch. */
export const useLessons = (query: LessonQuery | null, enabled = true, pollMs = LIST_POLL_MS) =>
  useQuery({
    queryKey: lessonKeys.list(query),
    queryFn: () => listLessons(query ?? {}),
    enabled: enabled && query !== null,
    refetchInterval: (read) =>
      pollMs && (untilRefreshed(read) || untilRefetch(read.state.data ?? [], read.state.dataUpdatedAt, pollMs)),
  });

export const useLesson = (lessonId: string | null | undefined, enabled = true) =>
  useQuery({
    queryKey: lessonKeys.detail(lessonId ?? ''),
    queryFn: () => getLesson(lessonId ?? ''),
    enabled: enabled && Boolean(lessonId),
    refetchInterval: (query) =>
      untilRefreshed(query) || (query.state.data ? untilRefetch([query.state.data], query.state.dataUpdatedAt) : false),
  });

/** The lesson was deleted, whatever copy of it is still there. */
export const isDeleted = ({ error }: Pick<ReturnType<typeof useLesson>, 'error'>) => statusOf(error) === 404;

/**
 * An open lesson as it stands now, whatever became of it: lists leave out what was cancelled. A request is no lesson yet
 * and is followed in its list alone, which leaves it out once it is answered.
 */
export function useOpenLesson<Lesson extends ScheduledLesson | null>(
  opened: Lesson,
  isOpen = true,
  listed?: readonly ScheduledLesson[],
) {
  const inList = listed?.find(({ id }) => id === opened?.id);
  const newest = opened && (inList ?? opened);
  const detail = useLesson(newest?.id, isOpen && !newest?.awaiting);
  return {
    lesson: (newest && fresher(newest, detail.data)) as Lesson,
    isGone: newest?.awaiting ? listed !== undefined && !inList : isDeleted(detail),
  };
}

export const useNextLesson = (query: NextLessonQuery | null, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'next', query],
    queryFn: () => (query ? getNextLesson(query) : null),
    enabled: enabled && query !== null,
    staleTime: 60_000,
  });

export const useLessonHistory = (lessonId: string, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'history', lessonId],
    queryFn: () => getLessonHistory(lessonId),
    enabled: enabled && Boolean(lessonId),
  });

export const useCancellationPreview = (lessonId: string | null | undefined, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'cancellation-preview', lessonId],
    queryFn: () => getCancellationPreview(lessonId ?? ''),
    enabled: enabled && Boolean(lessonId),
    staleTime: 30_000,
  });

export const useMovePreview = (lessonId: string, term: Term | null, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'move-preview', lessonId, term?.startsAt, term?.endsAt],
    queryFn: () => previewTermProposal({ lessonId, startsAt: term?.startsAt, endsAt: term?.endsAt }),
    enabled: enabled && Boolean(lessonId) && term !== null,
    staleTime: 15_000,
    retry: false,
  });

export const useChargeQuote = (
  studentId: string | null | undefined,
  reason: string,
  courseId?: string | null,
  enabled = true,
) =>
  useQuery({
    queryKey: [ROOT.chargeQuote, studentId, reason, courseId ?? null],
    queryFn: () => getChargeQuote(studentId ?? '', reason, courseId),
    enabled: enabled && Boolean(studentId),
    staleTime: 300_000,
    retry: false,
  });

type LessonWrite = { id: string };

export const useLessonActions = () => ({
  create: useScheduleMutation(createLesson),
  cancel: useScheduleMutation(
    ({ id, note }: LessonWrite & { note?: string }, key) => cancelLesson(id, note, key),
    putLesson,
  ),
  move: useScheduleMutation(
    ({ id, term, force, scope }: LessonWrite & { term: Term; force?: boolean; scope?: MoveScope }, key) =>
      moveLesson(id, term, force, scope, key),
    putLesson,
  ),
  replace: useScheduleMutation(({ id, term }: LessonWrite & { term: Term }, key) => replaceLesson(id, term, key)),
  complete: useScheduleMutation(({ id }: LessonWrite, key) => completeLesson(id, key), putLesson),
  noShow: useScheduleMutation(({ id }: LessonWrite, key) => noShowLesson(id, key), putLesson),
  revert: useScheduleMutation(
    ({ id, force }: LessonWrite & { force?: boolean }, key) => revertLesson(id, force, key),
    putLesson,
  ),
  updateTopic: useScheduleMutation(
    ({ id, req }: LessonWrite & { req: TopicChanges }, key) => updateLessonTopic(id, req, key),
    putLesson,
  ),
  remove: useScheduleMutation(
    ({ id }: LessonWrite, key) => deleteLesson(id, key),
    (client, _, { id }) => putLessons(client, new Map([[id, null]])),
  ),
});
