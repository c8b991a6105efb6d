// What a write would have given back, read from the lessons as they are: for a reply that was lost.

import { ifAsSent } from '#/api/kept-key';
import { statusOf } from '#/api/problems';
import { startsThen } from '../terms/rules';
import type { Term } from '../terms/types';
import { getLesson, listLessons, SHOWN_STATUSES } from './api';
import type { LessonQuery, ScheduledLesson } from './types';

/** The lesson, if it stands as a write wanted it. */
export const findLesson = (id: string, isSo: (lesson: ScheduledLesson) => boolean) => ifAsSent(getLesson(id), isSo);

/** Asks for the lessons of the same student or group. */
export const takersOf = ({ studentId, groupId }: Pick<ScheduledLesson, 'studentId' | 'groupId'>): LessonQuery => ({
  studentId: studentId ?? undefined,
  groupId: groupId ?? undefined,
});

/** The lesson that begins then, of these people in this course as far as they are named. */
export async function findLessonAt({ startsAt, endsAt }: Term, whose: LessonQuery) {
  const { courseId, instructorId, studentId, groupId } = whose;
  const query = { courseId, instructorId, studentId, groupId, from: startsAt, to: endsAt, status: SHOWN_STATUSES };
  return (await listLessons(query)).find((one) => !one.awaiting && startsThen(one, startsAt)) ?? null;
}

/** A lesson that the other side has cancelled, for its own reason, is not meant. */
export async function findCancelled(id: string, note = '') {
  const lesson = await findLesson(
    id,
    ({ status, cancelNote }) => status === 'CANCELLED' && (cancelNote ?? '') === note,
  );
  return lesson && { ...lesson, billable: lesson.outcome === 'CANCELLED_BILLABLE' };
}

export async function findReplaced(id: string, term: Term) {
  const cancelled = await findCancelled(id);
  const created = cancelled && (await findLessonAt(term, takersOf(cancelled)));
  return created && { cancelled, created };
}

/** Undefined, which is all that a deletion gives back. */
export const findDeleted = (id: string) =>
  getLesson(id).then(
    () => null,
    (failure: unknown) => {
      if (statusOf(failure) !== 404) throw failure;
    },
  );
