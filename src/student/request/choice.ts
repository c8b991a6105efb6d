// What a student chooses for a new lesson: the course, the teacher and its length, then its term.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { readState } from '#/api/read';
import { myEnrollmentsQuery } from '#/courses/enrollments';
import { activeStudentCourses, canRequestLesson, courseProblem, effectiveCourseId } from '#/learning/course/rules';
import { useFreeWindowTerms } from '#/scheduling/availability/queries';
import { TERM_HORIZON_DAYS } from '#/scheduling/terms/rules';
import type { Term } from '#/scheduling/terms/types';
import { useCourses, useUserDirectory } from '#/session/people/directory';
import { addDays } from '#/ui/dates';
import { useEligibility, useRequestPreview, useSeriesPolicy, useSeriesRule, type SeriesEnd } from './queries';
import {
  effectiveDuration,
  requestDurations,
  requestsPaused,
  requestTeachers,
  clashCount,
  endWithTeacher,
  newLessonRequestBody,
  seriesRuleRequest,
} from './rules';

const NOTHING = { courseId: null as string | null, teacherId: null as string | null, minutes: null as number | null };
type Choice = typeof NOTHING;

/**
 * Course, teacher and length, as far as the school offers them. Course and teacher stay chosen from one opening of the
 * sheet to the next, the length doesn't.
 */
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

/** The term, once or weekly, and what the school says of it before it is sent. */
export function useRequestTerm({ courseId, teacherId, minutes, isPaused }: RequestChoice, open: boolean) {
  const [opened] = useState(() => new Date());
  const [term, setTerm] = useState<Term | null>(null);
  const [isWeekly, setWeekly] = useState(false);
  const [chosen, setChosen] = useState<{ end: SeriesEnd; teacherId: string | null } | null>(null);

  const free = useFreeWindowTerms(
    teacherId !== null && !isPaused
      ? {
          instructorId: teacherId,
          durationMinutes: minutes,
          from: opened.toISOString(),
          to: addDays(opened, TERM_HORIZON_DAYS).toISOString(),
        }
      : null,
    open,
  );
  const policy = useSeriesPolicy(teacherId, open && isWeekly);
  const ofOther = policy.data ? endWithTeacher(policy.data, chosen?.end) : null;
  const end = chosen?.teacherId === teacherId ? chosen.end : ofOther;
  const rule = useSeriesRule(isWeekly && term && end ? seriesRuleRequest(term.startsAt, end) : null);
  // Looked at here, not at the press: a read draws the form anew only for what the form has looked at.
  const failed = [policy, rule].filter(({ isError }) => isError);
  const isReady = !isWeekly || Boolean(rule.data);
  const body =
    courseId && teacherId && term && isReady
      ? newLessonRequestBody({ instructorId: teacherId, courseId, ...term, rule: isWeekly ? rule.data : null })
      : null;
  const preview = useRequestPreview(open ? body : null).data;
  const limit = isWeekly ? preview?.maxOccurrences : null;
  const count = isWeekly ? (preview?.occurrenceCount ?? 0) : 0;

  return {
    free,
    term,
    setTerm,
    isWeekly,
    setWeekly,
    policy,
    end,
    setEnd: (next: SeriesEnd) => setChosen({ end: next, teacherId }),
    body,
    /** Asks again for what the request lacks. */
    prepare: () => failed.forEach((read) => void read.refetch()),
    outcome: preview?.outcome,
    count,
    limit,
    clashes: clashCount(preview),
    isOverLimit: typeof limit === 'number' && count > limit,
  };
}

export type RequestTerm = ReturnType<typeof useRequestTerm>;
