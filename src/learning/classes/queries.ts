import { useQueries } from '@tanstack/react-query';
import { useState } from 'react';
import { isWaiting, readState } from '#/api/read';
import { artifactsQuery } from '#/courses/artifacts/queries';
import { pickStudentSummary } from '#/courses/artifacts/rules';
import { useNow } from '#/platform/clock';
import { useLessons } from '#/scheduling/lessons/queries';
import type { LessonQuery, ScheduledLesson } from '#/scheduling/lessons/types';
import { useAuth } from '#/session/auth';
import { DAY_MS } from '#/ui/dates';
import { classInfo } from './rules';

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
  const lessons = useLessons(enabled && courseId && studentId ? { ...window, courseId, studentId } : null, true, 0);
  return { lessons: lessons.data, info: classInfo(lessons.data, now.getTime()), ...readState(lessons) };
}

/** The AI summary of each class, as far as there is one. */
export function useClassSummaries(classes: readonly ScheduledLesson[], enabled = true) {
  const reads = useQueries({ queries: classes.map(({ id }) => artifactsQuery({ sessionId: id }, enabled)) });
  return classes.map((lesson, index) => {
    const read = reads[index];
    return { lesson, ...pickStudentSummary(read?.data), isLoading: read !== undefined && isWaiting(read) };
  });
}
