// A student's live classes, tied to the lessons of the curriculum.
import type { ScheduledLesson } from '../../scheduling/lessons/types';
import type { CoverageEntry } from '../../courses/coverage/types';

type ClassInfo = {
  /** The completed classes on each curriculum lesson, newest first. */
  byLesson: Map<string, ScheduledLesson[]>;
  /** The next planned class. */
  next: ScheduledLesson | null;
};

type Classes = readonly ScheduledLesson[] | null | undefined;

// The server writes all times alike, so their texts sort as the times do.
const newestFirst = (classes: ScheduledLesson[]) =>
  classes.sort((a, b) => (a.startsAt < b.startsAt ? 1 : a.startsAt > b.startsAt ? -1 : 0));

export function classInfo(classes: Classes, now = Date.now()): ClassInfo {
  const byLesson = new Map<string, ScheduledLesson[]>();
  let next: ScheduledLesson | null = null;
  for (const one of classes ?? []) {
    const { status, startsAt, curriculumLessonId } = one;
    if (status === 'PLANNED' && Date.parse(startsAt) > now && (!next || startsAt < next.startsAt)) next = one;
    if (status === 'COMPLETED' && curriculumLessonId)
      byLesson.set(curriculumLessonId, [...(byLesson.get(curriculumLessonId) ?? []), one]);
  }
  byLesson.forEach(newestFirst);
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
  return newestFirst(
    (classes ?? []).filter(
      ({ id, status, curriculumLessonId }) =>
        status === 'COMPLETED' && (curriculumLessonId === lessonId || covering.has(id)),
    ),
  );
}
