import { useQuery, type QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { statusOf } from '#/api/problems';
import { untilRefreshed } from '#/api/read';
import { startsThen } from '../terms/rules';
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
  type NextLessonQuery,
  type TopicChanges,
} from './api';
import { findCancelled, findDeleted, findLesson, findLessonAt, findReplaced } from './find';
import { fresher } from './state';
import type { LessonQuery, ScheduledLesson, LessonStatus } from './types';

export const lessonKeys = {
  lists: [ROOT.lessons, 'list'],
  list: (query: LessonQuery | null) => [ROOT.lessons, 'list', query],
  detail: (lessonId: string) => [ROOT.lessons, 'detail', lessonId],
};

const LIST_POLL_MS = 60_000;
const MIN_PHASE_REFRESH_MS = 15_000;
/** A phase that ends in weeks is looked at sooner: no timer waits longer than 24 days. */
const MAX_PHASE_REFRESH_MS = 12 * 3_600_000;

/** How long until the next lesson changes its phase, a second added so that the service has changed it too. */
export function msToPhaseChange(lessons: ScheduledLesson[], now: number): number | null {
  const ahead = lessons.map(({ phaseUntil }) => Date.parse(phaseUntil ?? '')).filter((at) => at > now);
  if (ahead.length === 0) return null;
  return Math.min(MAX_PHASE_REFRESH_MS, Math.max(MIN_PHASE_REFRESH_MS, Math.min(...ahead) - now + 1000));
}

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
 * An open lesson as it stands now, whatever became of it: lists leave out what was cancelled. A request is no lesson
 * yet and is followed in its list alone, which leaves it out once it is decided.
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
    if (lesson) client.setQueryData(lessonKeys.detail(lessonId), lesson);
    else client.removeQueries({ queryKey: lessonKeys.detail(lessonId) });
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

type LessonWrite = { id: string };

export const useLessonActions = () => ({
  create: useScheduleMutation(createLesson, undefined, { find: (_, fields) => findLessonAt(fields, fields) }),
  cancel: useScheduleMutation(
    ({ id, note }: LessonWrite & { note?: string }, key) => cancelLesson(id, note, key),
    putLesson,
    { find: (_, { id, note }) => findCancelled(id, note) },
  ),
  move: useScheduleMutation(
    ({ id, term, force, scope }: LessonWrite & { term: Term; force?: boolean; scope?: MoveScope }, key) =>
      moveLesson(id, term, force, scope, key),
    putLesson,
    { find: (_, { id, term }) => findLesson(id, (lesson) => startsThen(lesson, term.startsAt)) },
  ),
  replace: useScheduleMutation(
    ({ id, term }: LessonWrite & { term: Term }, key) => replaceLesson(id, term, key),
    undefined,
    { find: (_, { id, term }) => findReplaced(id, term) },
  ),
  complete: useScheduleMutation(({ id }: LessonWrite, key) => completeLesson(id, key), putLesson, {
    find: (_, { id }) => findLesson(id, ({ status }) => status === 'COMPLETED'),
  }),
  noShow: useScheduleMutation(({ id }: LessonWrite, key) => noShowLesson(id, key), putLesson, {
    find: (_, { id }) => findLesson(id, ({ status }) => status === 'NO_SHOW'),
  }),
  revert: useScheduleMutation(
    ({ id, force }: LessonWrite & { force?: boolean }, key) => revertLesson(id, force, key),
    putLesson,
    { find: (_, { id }) => findLesson(id, ({ status }) => status === 'PLANNED') },
  ),
  updateTopic: useScheduleMutation(
    ({ id, req }: LessonWrite & { req: TopicChanges }, key) => updateLessonTopic(id, req, key),
    putLesson,
    { find: (_, { id, req }) => findLesson(id, ({ topic }) => (topic ?? '') === (req.topic ?? '')) },
  ),
  remove: useScheduleMutation(
    ({ id }: LessonWrite, key) => deleteLesson(id, key),
    (client, _, { id }) => putLessons(client, new Map([[id, null]])),
    { find: (_, { id }) => findDeleted(id) },
  ),
});
