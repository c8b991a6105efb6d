// Time off: the periods made of chosen days, the lessons inside, and what a calendar shows of it.

import { addDays, DAY_SHORT, hhmm, minuteOfDay, sameDay, startOfDay, timeAt } from '#/ui/dates';
import type { ScheduledLesson } from '../lessons/types';
import { isSameTime } from '../terms/rules';
import type { Term } from '../terms/types';
import { DAY_MINUTES, type MinuteRange } from './duty-hours';
import type { UnavailabilityKind, UnavailabilityPeriod } from './types';

export type TimeOffTerm = Pick<UnavailabilityPeriod, 'startsAt' | 'endsAt' | 'kind'>;

export const UNAVAILABILITY_KINDS: { kind: UnavailabilityKind; label: string }[] = [
  { kind: 'VACATION', label: 'Urlop' },
  { kind: 'SICK', label: 'Choroba' },
  { kind: 'OTHER', label: 'Inne' },
];

export const unavailabilityKindLabel = (kind: string) =>
  UNAVAILABILITY_KINDS.find((one) => one.kind === kind)?.label ?? 'Inne';

/** Illness during a holiday is time off of its own; another note is not. */
export const isSameTimeOff = (a: TimeOffTerm, b: TimeOffTerm) => a.kind === b.kind && isSameTime(a, b);

/** Planned lessons that fall into the time from `from` to `to`. */
export const collisions = (lessons: readonly ScheduledLesson[], from: Date, to: Date) =>
  lessons.filter(
    ({ status, startsAt, endsAt }) => status === 'PLANNED' && new Date(startsAt) < to && new Date(endsAt) > from,
  );

/** Whole days become one period, hours one period for each day. */
export function timeOffPeriods({ days, hours }: { days: readonly Date[]; hours?: MinuteRange }): Term[] {
  const sorted = [...days].sort((a, b) => a.getTime() - b.getTime());
  const [first] = sorted;
  const last = sorted.at(-1);
  if (!first || !last) return [];
  if (hours)
    return sorted.map((day) => ({
      startsAt: timeAt(day, hours.from).toISOString(),
      endsAt: timeAt(day, hours.to).toISOString(),
    }));
  return [{ startsAt: startOfDay(first).toISOString(), endsAt: startOfDay(addDays(last, 1)).toISOString() }];
}

/** Wolne · pon–śr, Wolne · 9–17:30 */
export function timeOffLabel({ startsAt, endsAt }: Term): string {
  const start = new Date(startsAt);
  const end = new Date(endsAt);
  if (minuteOfDay(start) === 0 && minuteOfDay(end) === 0) {
    const last = new Date(end.getTime() - 1);
    const from = DAY_SHORT[start.getDay()];
    return `Wolne · ${sameDay(start, last) ? from : `${from}–${DAY_SHORT[last.getDay()]}`}`;
  }
  return `Wolne · ${shortTime(start)}–${shortTime(end)}`;
}

function shortTime(at: Date): string {
  const minute = minuteOfDay(at);
  return minute % 60 === 0 ? String(minute / 60) : hhmm(minute);
}

/** The part of a period that falls into a day, by the clock of that day; null for none. */
export function timeOffInDay({ startsAt, endsAt }: Term, day: Date): MinuteRange | null {
  const dayEnd = startOfDay(addDays(day, 1)).getTime();
  const start = Math.max(Date.parse(startsAt), startOfDay(day).getTime());
  const end = Math.min(Date.parse(endsAt), dayEnd);
  if (end <= start) return null;
  return { from: minuteOfDay(start), to: end === dayEnd ? DAY_MINUTES : minuteOfDay(end) };
}
