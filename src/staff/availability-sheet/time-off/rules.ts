// Time off while it is planned: its days, and what becomes of the lessons inside.

import type { MinuteRange } from '#/scheduling/availability/duty-hours';
import { collisions, isSameTimeOff, timeOffPeriods, type TimeOffTerm } from '#/scheduling/availability/time-off';
import type { UnavailabilityKind, UnavailabilityPeriod } from '#/scheduling/availability/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/rules';
import type { Term } from '#/scheduling/terms/types';
import { addDays, daysBetween, startOfDay } from '#/ui/dates';

export const MAX_DAYS = 60;

export type TimeOffForm = {
  /** The first and the last day, as their midnights. */
  from: Date;
  to: Date;
  isWholeDays: boolean;
  hours: MinuteRange;
  kind: UnavailabilityKind;
};

export function emptyForm(now: Date): TimeOffForm {
  const tomorrow = startOfDay(addDays(now, 1));
  return {
    from: tomorrow,
    to: tomorrow,
    isWholeDays: true,
    hours: { from: 540, to: 1020 },
    kind: 'VACATION',
  };
}

type Days = Pick<TimeOffForm, 'from' | 'to'>;

export const lastDayFor = (from: Date) => addDays(from, MAX_DAYS - 1);

/** Keeps the last day from being before the first, or too long after it. */
function daysFrom(from: Date, to: Date): Days {
  const last = lastDayFor(from);
  return { from, to: to < from ? from : to > last ? last : to };
}

export const withFirstDay = ({ to }: Days, picked: Date) => daysFrom(startOfDay(picked), to);
export const withLastDay = ({ from }: Days, picked: Date) => daysFrom(from, startOfDay(picked));

export function periodsOf({ from, to, isWholeDays, hours, kind }: TimeOffForm): TimeOffTerm[] {
  const days = Array.from({ length: daysBetween(from, to) + 1 }, (_, index) => addDays(from, index));
  return timeOffPeriods({ days, hours: isWholeDays ? undefined : hours }).map((period) => ({ ...period, kind }));
}

export const unstoredPeriods = (periods: readonly TimeOffTerm[], stored: readonly TimeOffTerm[]) =>
  periods.filter((period) => !stored.some((one) => isSameTimeOff(one, period)));

export const upcoming = (periods: readonly UnavailabilityPeriod[], now: Date) =>
  periods.filter(({ endsAt }) => new Date(endsAt) > now).sort(byStart);

/**
 * Lessons inside the time off, the earliest first. A student's request is no lesson yet: the inbox decides about it.
 */
export function collidingLessons(lessons: readonly ScheduledLesson[], periods: readonly Term[]): ScheduledLesson[] {
  const planned = lessons.filter(({ awaiting }) => !awaiting);
  const colliding = periods.flatMap(({ startsAt, endsAt }) =>
    collisions(planned, new Date(startsAt), new Date(endsAt)),
  );
  return [...new Set(colliding)].sort(byStart);
}

/** The student picks another term, the teacher moves the lesson later, or it is cancelled. */
export type CollisionDecision = 'student' | 'self' | 'cancel';

export const defaultDecision = ({ studentId, startsAt }: ScheduledLesson, now: Date): CollisionDecision =>
  studentId && new Date(startsAt) > now ? 'student' : 'self';

/** Whether the decision has yet to be carried out. */
export const isOpen = ({ pendingProposal }: ScheduledLesson, decision: CollisionDecision | undefined) =>
  decision === 'cancel' || (decision === 'student' && !pendingProposal?.openChoice);
