// Whether a lesson or a series was stored by a press whose reply was lost, before other content is sent in its place.

import { useState } from 'react';
import { createSender } from '#/api/send-once';
import type { CreatedSeries, NewSeriesFields } from '../series/types';
import { isSameTime, termAt } from '../terms/rules';
import type { Term } from '../terms/types';
import { getLessonHistory, listLessons, SHOWN_STATUSES, type NewLessonFields } from './api';
import type { LessonQuery, ScheduledLesson } from './types';

/** The lesson at that very time, of these people in this course as far as they are named, if it is new since then. */
export async function findLessonAt(term: Term, whose: LessonQuery, sentAt: number): Promise<ScheduledLesson | null> {
  const { courseId, instructorId, studentId, groupId } = whose;
  const query = { courseId, instructorId, studentId, groupId, from: term.startsAt, to: term.endsAt };
  const lessons = await listLessons({ ...query, status: SHOWN_STATUSES });
  for (const lesson of lessons.filter((one) => !one.awaiting && isSameTime(one, term))) {
    const history = await getLessonHistory(lesson.id);
    if (history.length > 0 && history.every(({ at }) => Date.parse(at) >= sentAt)) return lesson;
  }
  return null;
}

/** What a plan has become: a lesson or, with a rule, a series. */
export type Planned = ScheduledLesson | CreatedSeries;

async function findPlanned(
  before: NewLessonFields | NewSeriesFields,
  now: NewLessonFields | NewSeriesFields,
  sentAt: number,
): Promise<Planned | null> {
  const { studentId, groupId, courseId } = before;
  // For somebody else, or in another course, it is another wish.
  if (studentId !== now.studentId || groupId !== now.groupId || courseId !== now.courseId) return null;
  if (!('rrule' in before)) {
    const lesson = await findLessonAt(before, before, sentAt);
    return lesson?.seriesId ? null : lesson;
  }
  const { dtStart, durationMinutes, rrule } = before;
  const first = await findLessonAt(termAt(new Date(dtStart), durationMinutes), before, sentAt);
  // Which of its lessons clash is not told again.
  return first?.seriesId ? { series: { id: first.seriesId, rrule, dtStart } } : null;
}

export type PlanSender = ReturnType<typeof createSender<NewLessonFields | NewSeriesFields, Planned>>;

/**
 * One for each plan: whoever makes a series of a lesson, or a lesson of a series, still wants one of them. A plan is
 * known by where it was `begun`, since it outlives the form that it was made in.
 */
export function usePlanSender(begun = ''): PlanSender {
  const [senders, setSenders] = useState<Record<string, PlanSender>>({});
  const sender = senders[begun] ?? createSender(findPlanned);
  if (!senders[begun]) setSenders({ ...senders, [begun]: sender });
  return sender;
}
