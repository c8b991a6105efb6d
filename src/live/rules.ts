import { statusOf } from '#/api/problems';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { ChipTone } from '#/ui';
import { MINUTE_MS } from '#/ui/dates';

const OPENS_BEFORE_MS = 3_600_000;
const CLOSES_AFTER_MS = 7_200_000;

/** Students can join around the time of the lesson, staff can join a planned lesson at any time. */
export function isJoinWindow(
  { status, startsAt, endsAt }: Pick<ScheduledLesson, 'status' | 'startsAt' | 'endsAt'>,
  isStaff = false,
  now = Date.now(),
): boolean {
  if (status !== 'PLANNED') return false;
  return isStaff || (now >= Date.parse(startsAt) - OPENS_BEFORE_MS && now <= Date.parse(endsAt) + CLOSES_AFTER_MS);
}

/** The service refuses to let anyone in after the end. */
export const isLessonEndedError = (error: unknown) => statusOf(error) === 409;

export const CANCELLED_TITLE = 'Lekcja została odwołana';

/** Why nobody is in the room any more. */
export const endedText = (lesson: Pick<ScheduledLesson, 'status'> | undefined) =>
  lesson?.status === 'CANCELLED' ? CANCELLED_TITLE : 'Lekcja została zakończona';

/** Says how soon the lesson starts. */
export function timeChip(
  { startsAt, endsAt }: Pick<ScheduledLesson, 'startsAt' | 'endsAt'>,
  now: number,
): { label: string; tone: ChipTone } {
  const start = Date.parse(startsAt);
  if (now > Date.parse(endsAt)) return { label: 'po czasie', tone: 'muted' };
  if (now >= start) return { label: 'trwa', tone: 'lime' };
  const minutes = Math.round((start - now) / MINUTE_MS);
  if (minutes < 1) return { label: 'zaraz', tone: 'lime' };
  if (minutes < 60) return { label: `za ${minutes} min`, tone: 'info' };
  if (minutes < 1440) return { label: `za ${Math.round(minutes / 60)} h`, tone: 'info' };
  return { label: `za ${Math.round(minutes / 1440)} dni`, tone: 'muted' };
}
