// In an interactive course lessons are played, part by part; in every other one they are read.

import type { FragmentBody } from '#/content/screens/types';
import type { CurriculumLesson } from '#/courses/curriculum/types';
import type { Course } from '#/session/people/directory';
import type { InteractiveContent } from '../sessions/types';

type CourseFormat = Pick<Course, 'format'> | null | undefined;

export const isInteractiveCourse = (course: CourseFormat) => course?.format === 'INTERACTIVE';

export const lessonEntry = (course: CourseFormat) => (isInteractiveCourse(course) ? 'GO_THROUGH' : 'READ');

type LessonState = Pick<CurriculumLesson, 'interactivePassed' | 'unlocked' | 'recommended'>;

/** How a lesson of an interactive course stands, for the learning path. */
export function interactiveNodeMeta(
  { interactivePassed, unlocked, recommended }: LessonState,
  unlockEnforcement: Course['unlockEnforcement'],
): string {
  if (interactivePassed) return 'Zaliczona';
  if (unlocked === false) return 'Zablokowana';
  return recommended && unlockEnforcement === 'RECOMMENDED' ? 'Do przejścia · zalecana kolejność' : 'Do przejścia';
}

export const bodyOf = (content: InteractiveContent | undefined, fragmentId: string): FragmentBody | undefined =>
  content?.fragments.find(({ id }) => id === fragmentId)?.body;
