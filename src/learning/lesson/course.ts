import { useQueries } from '@tanstack/react-query';
import { hasFailed } from '#/api/read';
import { curriculumQuery } from '#/courses/curriculum/queries';
import type { Curriculum } from '#/courses/curriculum/types';
import { useMyPracticeCourses } from '../course/queries';
import { lessonCourse } from '../course/rules';

/** The course that a lesson belongs to: undefined while that is unsettled, null for a student without a course. */
export function useLessonCourse(lessonId: string, requestedId: string | null) {
  const mine = useMyPracticeCourses();
  const ids = mine.courses.map(({ id }) => id);
  const isUnsure = ids.length > 1 && !(requestedId && ids.includes(requestedId));
  const reads = useQueries({ queries: ids.map((id) => curriculumQuery(id, isUnsure)) });
  const curricula = new Map<string, Curriculum | null>();
  ids.forEach((id, index) => {
    const read = reads[index];
    // One that failed to load has no say.
    if (read && hasFailed(read)) curricula.set(id, null);
    else if (read?.data !== undefined) curricula.set(id, read.data);
  });
  const courseId = mine.isLoading ? undefined : lessonCourse(lessonId, requestedId, mine.courseId, ids, curricula);
  return { mine, courseId };
}
