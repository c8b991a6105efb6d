// Whether a lesson was stored by a press whose reply was lost, before other content is sent in its place.

import { isSameTime } from '../terms/rules';
import type { Term } from '../terms/types';
import { listLessons, SHOWN_STATUSES } from './api';
import type { LessonQuery, ScheduledLesson } from './types';

type Wish = Pick<LessonQuery, 'studentId' | 'groupId' | 'courseId'>;

/** A lesson for somebody else, or in another course, is another wish. */
export const isSameWish = (one: Wish, other: Wish) =>
  one.studentId === other.studentId && one.groupId === other.groupId && one.courseId === other.courseId;

/** The lesson at that very time, of these people in this course as far as they are named, unless it was `known` before. */
export async function findLessonAt(
  term: Term,
  whose: LessonQuery,
  known: readonly string[] = [],
): Promise<ScheduledLesson | null> {
  const { courseId, instructorId, studentId, groupId } = whose;
  const query = { courseId, instructorId, studentId, groupId, from: term.startsAt, to: term.endsAt };
  const lessons = await listLessons({ ...query, status: SHOWN_STATUSES });
  return lessons.find((one) => !one.awaiting && isSameTime(one, term) && !known.includes(one.id)) ?? null;
}
