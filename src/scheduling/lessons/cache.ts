// Lessons in the cache: where they stand, how a write changes them at once, and when they change by themselves.

import type { QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import type { LessonQuery, LessonStatus, ScheduledLesson } from './types';

export const lessonKeys = {
  lists: [ROOT.lessons, 'list'],
  list: (query: LessonQuery | null) => [ROOT.lessons, 'list', query],
  detail: (lessonId: string) => [ROOT.lessons, 'detail', lessonId],
};

/** Lessons as a write left them, by id; null for one that is gone. */
type LessonChanges = ReadonlyMap<string, ScheduledLesson | null>;

const MIN_PHASE_REFRESH_MS = 15_000;
/** A phase that ends in weeks is looked at sooner: no timer waits longer than 24 days. */
const MAX_PHASE_REFRESH_MS = 12 * 3_600_000;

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

/** How long until the next lesson changes its phase, a second added so that the service has changed it too. */
export function msToPhaseChange(lessons: ScheduledLesson[], now: number): number | null {
  const ahead = lessons.map(({ phaseUntil }) => Date.parse(phaseUntil ?? '')).filter((at) => at > now);
  if (ahead.length === 0) return null;
  return Math.min(MAX_PHASE_REFRESH_MS, Math.max(MIN_PHASE_REFRESH_MS, Math.min(...ahead) - now + 1000));
}
