import { useQuery, useQueries } from '@tanstack/react-query';
import { readState, hasFailed } from '#/api/read';
import { curriculumQuery } from '#/courses/curriculum/queries';
import type { Curriculum } from '#/courses/curriculum/types';
import { myEnrollmentsQuery } from '#/courses/enrollments';
import { useCourses, type Course } from '#/session/people/directory';
import { useChosenCourse } from './chosen';
import { activeStudentCourses, defaultCourseId, effectiveCourseId, isSelfPaced, lessonCourse } from './rules';

export type MyPracticeCourses = {
  courses: Course[];
  /** The course that the learn screens show. */
  courseId: string | null;
  course: Course | null;
  accessUntil: string | null;
  selfPaced: boolean;
  /** While loading, and after a failure, an empty list doesn't mean that the student has no course. */
  isLoading: boolean;
  isError: boolean;
  refetch: () => Promise<unknown>;
};

export function useMyPracticeCourses(enabled = true): MyPracticeCourses {
  const enrollments = useQuery(myEnrollmentsQuery(enabled));
  const directory = useCourses(enabled);
  const chosenId = useChosenCourse();

  const mine = enrollments.data ?? [];
  const courses = activeStudentCourses(mine, directory.courses);
  const courseId = effectiveCourseId(courses, chosenId) ?? defaultCourseId(courses);
  const course = courses.find(({ id }) => id === courseId) ?? null;
  const enrollment = mine.find((one) => one.status === 'ACTIVE' && one.courseId === courseId);
  const state = readState(enrollments);
  return {
    courses,
    courseId,
    course,
    accessUntil: enrollment?.accessUntil ?? null,
    selfPaced: isSelfPaced(course),
    isLoading: state.isLoading || directory.isLoading,
    isError: state.isError || directory.isError,
    refetch: () => Promise.all([state.refetch(), directory.refetch()]),
  };
}

/** The course that a lesson belongs to: undefined while that is unsettled, null for a student without a course. */
export function useLessonCourse(lessonId: string, requestedId: string | null) {
  const mine = useMyPracticeCourses();
  const ids = mine.courses.map(({ id }) => id);
  const isUnsure = ids.length > 1 && !(requestedId && ids.includes(requestedId));
  const reads = useQueries({ queries: ids.map((id) => curriculumQuery(id, isUnsure)) });
  const curricula = new Map<string, Curriculum | null>();
  ids.forEach((id, index) => {
    const read = reads[index];
    if (read?.data !== undefined) curricula.set(id, read.data);
    // One that failed to load has no say, nor while the lesson's page tries it again: that page would go and come back.
    else if (read && (hasFailed(read) || read.errorUpdateCount > 0)) curricula.set(id, null);
  });
  const courseId = mine.isLoading ? undefined : lessonCourse(lessonId, requestedId, mine.courseId, ids, curricula);
  return { mine, courseId };
}
