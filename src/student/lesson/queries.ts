import type { UseQueryResult } from '@tanstack/react-query';
import { useNextLesson } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useCourses } from '#/session/people/directory';
import { nextAndRest } from './phase';

/**
 * The next lesson and those after it. Over the long holidays it lies further ahead than a list that ends at `to`, and
 * is looked up by itself. `read` is the read that tells whether there is a next lesson.
 */
export function useNextAndRest(
  list: UseQueryResult<ScheduledLesson[]>,
  lessons: readonly ScheduledLesson[] | undefined,
  to: string,
  now: Date,
) {
  const { next, rest } = nextAndRest(lessons ?? [], now);
  const isFar = lessons !== undefined && next === null;
  const far = useNextLesson({ from: to }, isFar);
  return { next: next ?? (isFar && far.data ? far.data : null), rest, read: isFar ? far : list };
}

type Titled = Pick<ScheduledLesson, 'topic' | 'courseId'>;

/** What a lesson is called: its topic, else its course. */
export function useLessonTitle() {
  const { title } = useCourses();
  return (lesson: Titled, fallback = 'Lekcja') => lesson.topic?.trim() || title(lesson.courseId) || fallback;
}
