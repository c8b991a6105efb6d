import { useQuery } from '@tanstack/react-query';
import { readState } from '#/api/read';
import { studentEnrollmentsQuery } from '#/courses/enrollments';
import { useCourses } from '#/session/people/directory';

/** What a lesson can be about: the courses that the student is enrolled in, or all while nobody is chosen. */
export function useCourseChoices(studentId: string, enabled: boolean) {
  const query = useQuery(studentEnrollmentsQuery(studentId, enabled && studentId !== ''));
  const { courses, course, ...directory } = useCourses();
  const enrollments = readState(query);
  const active = (query.data ?? []).filter(({ status }) => status === 'ACTIVE');
  const activeIds = new Set(active.map(({ courseId }) => courseId));

  return {
    choices: studentId ? courses.filter(({ id }) => activeIds.has(id)) : courses,
    course,
    activeIds,
    /** The student's own teacher in a course. */
    teacherIn: (courseId: string) => active.find((one) => one.courseId === courseId)?.instructorId ?? '',
    isLoading: directory.isLoading || enrollments.isLoading,
    isError: directory.isError || enrollments.isError,
    refetch: () => Promise.all([directory.refetch(), enrollments.refetch()]),
  };
}
