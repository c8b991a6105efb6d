// A student's live classes, tied to the lessons of the curriculum.

import type { CoverageEntry } from '#/courses/coverage/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart, latestFirst } from '#/scheduling/terms/rules';

type ClassInfo = {
  /** The completed classes on each curriculum lesson, newest first. */
  byLesson: Map<string, ScheduledLesson[]>;
  /** The next planned class. */
  next: ScheduledLesson | null;
};

type Classes = readonly ScheduledLesson[] | null | undefined;

export function classInfo(classes: Classes, now: number): ClassInfo {
  const byLesson = new Map<string, ScheduledLesson[]>();
  let next: ScheduledLesson | null = null;
  for (const one of classes ?? []) {
    const { status, startsAt, curriculumLessonId } = one;
    if (status === 'PLANNED' && Date.parse(startsAt) > now && (!next || byStart(one, next) < 0)) next = one;
    if (status === 'COMPLETED' && curriculumLessonId)
      byLesson.set(curriculumLessonId, [...(byLesson.get(curriculumLessonId) ?? []), one]);
  }
  byLesson.forEach((held) => held.sort(latestFirst));
  return { byLesson, next };
}

/** The completed classes on a lesson, also those that the coverage alone ties to it; newest first. */
export function classesOfLesson(
  lessonId: string,
  classes: Classes,
  entries: readonly CoverageEntry[] | null | undefined,
): ScheduledLesson[] {
  const covering = new Set(
    entries?.filter((entry) => entry.curriculumLessonId === lessonId).flatMap((entry) => entry.sessionIds),
  );
  return (classes ?? [])
    .filter(
      ({ id, status, curriculumLessonId }) =>
        status === 'COMPLETED' && (curriculumLessonId === lessonId || covering.has(id)),
    )
    .sort(latestFirst);
}
