// Course, teacher and length of a lesson to ask for: what was chosen, as far as the school offers it.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { readState } from '#/api/read';
import { myEnrollmentsQuery } from '#/courses/enrollments';
import { activeStudentCourses, canRequestLesson, courseProblem, effectiveCourseId } from '#/learning/course/rules';
import { effectiveDuration, requestDurations, requestsPaused, requestTeachers } from '#/scheduling/requests/rules';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { useEligibility } from './queries';

const NOTHING = { courseId: null as string | null, teacherId: null as string | null, minutes: null as number | null };
export type Choice = typeof NOTHING;

/** Course and teacher stay chosen from one opening of the sheet to the next, the length doesn't. */
export function useRequestChoice(open: boolean, opening: number) {
  const [last, setLast] = useState({ ...NOTHING, opening });
  const chosen = last.opening === opening ? last : { ...last, minutes: null };
  const enrollments = useQuery(myEnrollmentsQuery(open));
  const directory = useCourses(open);
  const eligibility = useEligibility(open);
  const mine = readState(enrollments);

  const all = activeStudentCourses(enrollments.data ?? [], directory.courses);
  const courses = all.filter(canRequestLesson);
  const courseId = effectiveCourseId(courses, chosen.courseId);
  const teachers = requestTeachers(eligibility.data, courseId);
  const teacherId = teachers.find((id) => id === chosen.teacherId) ?? teachers[0] ?? null;
  const lengths = requestDurations(eligibility.data, teacherId, courseId);
  const { name } = useUserDirectory(teachers);

  return {
    courses,
    courseId,
    teachers,
    teacherId,
    lengths,
    minutes: effectiveDuration(lengths, chosen.minutes),
    nameOf: name,
    isPaused: requestsPaused(eligibility.data),
    /** What stops a request, once the student's courses are known. */
    problem: courseProblem(courses, chosen.courseId, all),
    courseState: {
      isLoading: mine.isLoading || directory.isLoading,
      isError: mine.isError || directory.isError,
      refetch: () => Promise.all([mine.refetch(), directory.refetch()]),
    },
    eligibility: readState(eligibility),
    /** What was chosen before may not fit another course. */
    choose: (change: Partial<Choice>) => setLast({ ...(change.courseId ? NOTHING : chosen), ...change, opening }),
  };
}

export type RequestChoice = ReturnType<typeof useRequestChoice>;
