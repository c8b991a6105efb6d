import { useQuery } from '@tanstack/react-query';
import { readState } from '#/api/read';
import { myEnrollmentsQuery } from '#/courses/enrollments';
import { useCourses, type Course } from '#/session/people/directory';
import { useChosenCourse } from './chosen';
import { activeStudentCourses, defaultCourseId, effectiveCourseId, isSelfPaced } from './rules';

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
