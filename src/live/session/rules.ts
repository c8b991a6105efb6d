import { statusOf } from '#/api/problems';
import type { ScheduledLesson } from '#/scheduling/lessons/types';

const OPENS_BEFORE_MS = 3_600_000;
const CLOSES_AFTER_MS = 7_200_000;

/** Students may enter around the lesson's time, staff a planned lesson at any time. */
export function isJoinWindow(
  { status, startsAt, endsAt }: Pick<ScheduledLesson, 'status' | 'startsAt' | 'endsAt'>,
  isStaff: boolean,
  now: number,
): boolean {
  if (status !== 'PLANNED') return false;
  return isStaff || (now >= Date.parse(startsAt) - OPENS_BEFORE_MS && now <= Date.parse(endsAt) + CLOSES_AFTER_MS);
}

/** The room refuses whoever comes after the end. */
export const isLessonEndedError = (error: unknown) => statusOf(error) === 409;
