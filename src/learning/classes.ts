// A student's live classes, tied to the lessons of the curriculum.

import { useQueries } from '@tanstack/react-query';
import { useState } from 'react';
import { isWaiting, readState } from '#/api/read';
import { artifactsQuery } from '#/courses/artifacts/queries';
import { pickStudentSummary } from '#/courses/artifacts/rules';
import type { CoverageEntry } from '#/courses/coverage/types';
import { useNow } from '#/platform/clock';
import { useLessons } from '#/scheduling/lessons/queries';
import type { LessonQuery, ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart, latestFirst } from '#/scheduling/terms/rules';
import { useAuth } from '#/session/auth';
import { DAY_MS } from '#/ui/dates';

const DAYS_BACK = 120;
const DAYS_AHEAD = 31;

// Fixed for as long as a screen is open: a moving window would be a new read at every draw.
const windowAround = (now: number): LessonQuery => ({
  from: new Date(now - DAYS_BACK * DAY_MS).toISOString(),
  to: new Date(now + DAYS_AHEAD * DAY_MS).toISOString(),
  status: ['PLANNED', 'COMPLETED'],
});

/** The signed-in student's classes of a course. */
export function useCourseClasses(courseId: string | null | undefined, enabled = true) {
  const studentId = useAuth().user?.uid;
  const [window] = useState(() => windowAround(Date.now()));
  const now = useNow();
  const read = useLessons(enabled && courseId && studentId ? { ...window, courseId, studentId } : null, true, 0);
  return { classes: read.data, ...classInfo(read.data, now.getTime()), ...readState(read) };
}

/** The AI summary of each class, as far as there is one. */
export function useClassSummaries(classes: readonly ScheduledLesson[], enabled = true) {
  const reads = useQueries({ queries: classes.map(({ id }) => artifactsQuery({ sessionId: id }, enabled)) });
  return classes.map((held, index) => {
    const read = reads[index];
    return { held, ...pickStudentSummary(read?.data), isLoading: read !== undefined && isWaiting(read) };
  });
}

type ClassInfo = {
  /** The completed classes on each curriculum lesson, newest first. */
  byLesson: Map<string, ScheduledLesson[]>;
  /** The next planned class. */
  next: ScheduledLesson | null;
};

type Classes = readonly ScheduledLesson[] | null | undefined;

export function classInfo(classes: Classes, now = Date.now()): ClassInfo {
  const byLesson = new Map<string, ScheduledLesson[]>();
  let next: ScheduledLesson | null = null;
  for (const one of classes ?? []) {
    const { status, awaiting, startsAt, curriculumLessonId } = one;
    if (status === 'PLANNED' && !awaiting && Date.parse(startsAt) > now && (!next || byStart(one, next) < 0))
      next = one;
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
