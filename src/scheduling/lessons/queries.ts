import { useQuery, type QueryClient, type QueryState } from '@tanstack/react-query';
import { useState } from 'react';
import { ROOT } from '#/api/keys';
import { statusOf } from '#/api/problems';
import { untilRefreshed } from '#/api/read';
import { addDays } from '#/ui/dates';
import type { Term } from '../terms/types';
import { useScheduleMutation } from '../writing/write';
import {
  cancelLesson,
  completeLesson,
  createLesson,
  deleteLesson,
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
  type NewLessonFields,
  type NextLessonQuery,
  type TopicChanges,
} from './api';
import type { Planned, PlanSender } from './find';
import { fresher } from './state';
import type { LessonQuery, ScheduledLesson, LessonStatus } from './types';

export const lessonKeys = {
  lists: [ROOT.lessons, 'list'],
  list: (query: LessonQuery | null) => [ROOT.lessons, 'list', query],
  detail: (lessonId: string) => [ROOT.lessons, 'detail', lessonId],
};

/** For lists, and for a lesson that somebody has open. */
export const POLL_MS = 60_000;
const MIN_PHASE_REFRESH_MS = 15_000;
/** A phase that ends in weeks is looked at sooner: no timer waits longer than 24 days. */
const MAX_PHASE_REFRESH_MS = 12 * 3_600_000;

/** How long until the next lesson changes its phase, a second added so that the service has changed it too. */
export function msToPhaseChange(lessons: ScheduledLesson[], now = Date.now()): number | null {
  const ahead = lessons.map(({ phaseUntil }) => Date.parse(phaseUntil ?? '')).filter((at) => at > now);
  if (ahead.length === 0) return null;
  return Math.min(MAX_PHASE_REFRESH_MS, Math.max(MIN_PHASE_REFRESH_MS, Math.min(...ahead) - now + 1000));
}

type Fetched = Pick<QueryState, 'dataUpdatedAt' | 'errorUpdatedAt'>;

/** For a fetch that is due: timers that stood still all run at once, and a redraw among them would call it off. */
const DUE_MS = 1000;

/**
 * The wait until lessons are fetched again: for their next change of phase, `pollMs` at most. It counts from the last
 * fetch, however often they are drawn.
 */
function untilRefetch(lessons: ScheduledLesson[], { dataUpdatedAt, errorUpdatedAt }: Fetched, pollMs: number): number {
  const fetchedAt = Math.max(dataUpdatedAt, errorUpdatedAt);
  const wait = Math.min(pollMs, msToPhaseChange(lessons, fetchedAt) ?? pollMs);
  return Math.max(DUE_MS, fetchedAt + wait - Date.now());
}

/** Fetched again every `pollMs` and when a listed lesson changes its phase; 0 leaves it at the first fetch. */
export const useLessons = (query: LessonQuery | null, enabled = true, pollMs = POLL_MS) =>
  useQuery({
    queryKey: lessonKeys.list(query),
    queryFn: () => listLessons(query ?? {}),
    enabled: enabled && query !== null,
    refetchInterval: (read) =>
      pollMs &&
      (untilRefreshed(read) || (read.state.data ? untilRefetch(read.state.data, read.state, pollMs) : pollMs)),
  });

/** Fetched again when it changes its phase. What is open names a `pollMs` too: others may change it meanwhile. */
export const useLesson = (lessonId: string | null | undefined, enabled = true, pollMs = Infinity) =>
  useQuery({
    queryKey: lessonKeys.detail(lessonId ?? ''),
    queryFn: () => getLesson(lessonId ?? ''),
    enabled: enabled && Boolean(lessonId),
    refetchInterval: (query) =>
      untilRefreshed(query) || (query.state.data ? untilRefetch([query.state.data], query.state, pollMs) : false),
  });

/** The lesson was deleted, whatever copy of it is still there. */
export const isDeleted = ({ error }: Pick<ReturnType<typeof useLesson>, 'error'>) => statusOf(error) === 404;

const REQUEST_DAYS = 365;

/**
 * Where a request is found, also with another term that one side has named since: any that lies ahead. Its own does,
 * whatever the phone's clock says.
 */
const listOf = ({ startsAt, instructorId, studentId, courseId }: ScheduledLesson, now: Date): LessonQuery => ({
  from: new Date(Math.min(now.getTime(), Date.parse(startsAt))).toISOString(),
  to: addDays(now, REQUEST_DAYS).toISOString(),
  instructorId,
  studentId: studentId ?? undefined,
  courseId: courseId ?? undefined,
  status: ['PLANNED'],
});

/**
 * An open lesson as it stands now, wherever it was opened from and whatever became of it. A request is no lesson yet
 * and is followed in a list alone, which leaves it out once it is decided.
 */
export function useOpenLesson<Lesson extends ScheduledLesson | null>(opened: Lesson, isOpen = true) {
  const [now] = useState(() => new Date());
  const request = opened?.awaiting ? opened : null;
  const list = useLessons(request && listOf(request, now), isOpen);
  const listed = list.data?.find(({ id }) => id === request?.id);
  const newest = listed ?? opened;
  const detail = useLesson(newest?.id, isOpen && !newest?.awaiting, POLL_MS);
  return {
    lesson: (newest && fresher(newest, detail.data)) as Lesson,
    isGone: newest?.awaiting ? list.data !== undefined && !listed : isDeleted(detail),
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

/** Lessons as a write left them, by id; null for one that is gone. */
type LessonChanges = ReadonlyMap<string, ScheduledLesson | null>;

/** Writes changed lessons into every list and detail, so that they show before the refetch. */
export function putLessons(client: QueryClient, changes: LessonChanges) {
  if (changes.size === 0) return;
  for (const [key, lessons] of client.getQueriesData<ScheduledLesson[]>({ queryKey: lessonKeys.lists })) {
    const query = key[2] as LessonQuery | null;
    if (lessons) client.setQueryData(key, replaceLessons(lessons, changes, query?.status));
  }
  for (const [lessonId, lesson] of changes) {
    // Whoever still has a deleted one open keeps it, and learns of it as of a colleague's deletion.
    if (lesson) client.setQueryData(lessonKeys.detail(lessonId), lesson);
  }
}

export const putLesson = (client: QueryClient, lesson: ScheduledLesson) =>
  putLessons(client, new Map([[lesson.id, lesson]]));

/** Replaces lessons where they stand; what no longer fits the list's filter leaves it, and nothing joins it. */
const replaceLessons = (lessons: ScheduledLesson[], changes: LessonChanges, status?: LessonStatus[]) =>
  lessons.flatMap((lesson) => {
    const next = changes.get(lesson.id);
    if (next === undefined) return lesson;
    return next && (!status || status.includes(next.status)) ? next : [];
  });

/** With its version, the same press on a lesson that somebody has changed since is another write. */
type LessonWrite = { id: string; version?: number };

export const useLessonActions = (planning?: PlanSender) => ({
  create: useScheduleMutation<NewLessonFields, Planned>(createLesson, undefined, { sender: planning }),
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
