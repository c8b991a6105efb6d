import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useCourses } from '#/session/people/directory';

type Titled = Pick<ScheduledLesson, 'topic' | 'courseId'>;

/** What a lesson is called: its topic, else its course. */
export function useLessonTitle() {
  const { title } = useCourses();
  return (lesson: Titled, fallback = 'Lekcja') => lesson.topic?.trim() || title(lesson.courseId) || fallback;
}
