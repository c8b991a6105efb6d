// Whether a lesson was stored by a press whose reply was lost, before other content is sent in its place.

import { isSameTime } from '../terms/rules';
import type { Term } from '../terms/types';
import { listLessons, SHOWN_STATUSES } from './api';
import type { LessonQuery, ScheduledLesson } from './types';

type People = Pick<LessonQuery, 'studentId' | 'groupId'>;

/** A lesson for somebody else is another wish. */
export const isForSame = (one: People, other: People) =>
  one.studentId === other.studentId && one.groupId === other.groupId;

/** The lesson at that very time, of these people in this course as far as they are named. */
export async function findLessonAt(term: Term, whose: LessonQuery): Promise<ScheduledLesson | null> {
  const { courseId, instructorId, studentId, groupId } = whose;
  const query = { courseId, instructorId, studentId, groupId, from: term.startsAt, to: term.endsAt };
  const lessons = await listLessons({ ...query, status: SHOWN_STATUSES });
  return lessons.find((one) => !one.awaiting && isSameTime(one, term)) ?? null;
}
