// Terms: their order, what is wrong with a chosen one, and free ones as the pickers show them.

import { DAY_LONG, DAY_SHORT, durationMin, fmtDayShort, fmtRange, MONTH_SHORT, type Instant } from '#/ui/dates';
import type { Term } from './types';

type Start = Pick<Term, 'startsAt'>;

/** The earliest first. */
export const byStart = (a: Start, b: Start) => Date.parse(a.startsAt) - Date.parse(b.startsAt);

/** Whether it begins then, however the instant is written. */
export const startsThen = ({ startsAt }: { startsAt?: string | null }, at: string | null | undefined) =>
  Date.parse(startsAt ?? '') === Date.parse(at ?? '');

export const isSameTime = (a: Term, b: Term) =>
  startsThen(a, b.startsAt) && Date.parse(a.endsAt) === Date.parse(b.endsAt);

export const latestFirst = (a: Start, b: Start) => byStart(b, a);

/** How far ahead a move and a student's request look. */
export const TERM_HORIZON_DAYS = 28;
/** How far ahead another term for a lesson may lie. */
export const SLOT_HORIZON_DAYS = 56;

export type GroupedTerm = Term & { recommended: boolean };
/** `day` is the date in the zone, as 2025-03-05. */
type TermDay = { day: string; terms: GroupedTerm[] };
type TermGroups = { recommended: GroupedTerm[]; days: TermDay[] };

export const CHOOSE_SLOT_TEXT = 'Wybierz termin.';
export const PAST_TERM_TEXT = 'Ten termin już minął. Wybierz późniejszy.';

/** Why nobody can agree to a term any more, or null. */
export const pastProblem = (startsAt: string, now: Date) =>
  Date.parse(startsAt) <= now.getTime() ? PAST_TERM_TEXT : null;

/** Why a chosen term can't replace the one that starts at `current`, or null. `same` is the text for that very term. */
export function termProblem(
  chosen: Term | null,
  current: string,
  now: Date,
  same = 'To obecny termin lekcji. Wybierz inny.',
): string | null {
  if (!chosen) return CHOOSE_SLOT_TEXT;
  return pastProblem(chosen.startsAt, now) ?? (startsThen(chosen, current) ? same : null);
}

const formatters = new Map<string, Intl.DateTimeFormat>();

function formatterOf(zone: string): Intl.DateTimeFormat {
  let formatter = formatters.get(zone);
  if (!formatter) {
    // Swedes write dates in this order on every phone; Canadians did so too, until Android 14.
    formatter = new Intl.DateTimeFormat('sv-SE', {
      timeZone: zone,
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
    });
    formatters.set(zone, formatter);
  }
  return formatter;
}

/** The date of an instant in the zone, as 2025-03-05. */
export const zoneDay = (at: Instant, zone: string) => formatterOf(zone).format(new Date(at));

/** Days and their terms keep the order of the terms; recommended ones keep the order in which they are preferred. */
export function groupTerms(
  terms: readonly Term[],
  recommended: readonly { startsAt: string }[],
  zone: string,
): TermGroups {
  const places = new Map(recommended.map(({ startsAt }, index) => [Date.parse(startsAt), index]));
  const placeOf = ({ startsAt }: Term) => places.get(Date.parse(startsAt));
  const grouped = terms.map((term) => ({ ...term, recommended: placeOf(term) !== undefined }));
  const days = new Map<string, GroupedTerm[]>();
  for (const term of grouped) {
    const day = zoneDay(term.startsAt, zone);
    const known = days.get(day);
    if (known) known.push(term);
    else days.set(day, [term]);
  }
  return {
    recommended: grouped.filter((term) => term.recommended).sort((a, b) => (placeOf(a) ?? 0) - (placeOf(b) ?? 0)),
    days: [...days].map(([day, ofDay]) => ({ day, terms: ofDay })),
  };
}

const dateOf = (day: string) => new Date(`${day}T00:00:00Z`);

/** pon 3 mar */
export function dayChipLabel(day: string): string {
  const date = dateOf(day);
  return `${DAY_SHORT[date.getUTCDay()]} ${date.getUTCDate()} ${MONTH_SHORT[date.getUTCMonth()]}`;
}

/** The weekday of an instant in the zone: "poniedziałek". */
export const zoneWeekday = (at: Instant, zone: string) => DAY_LONG[dateOf(zoneDay(at, zone)).getUTCDay()] ?? '';

/** środa, 16:00–17:00, od śr 5 mar */
export const weeklyLabel = ({ startsAt, endsAt }: Term, zone: string) =>
  `${zoneWeekday(startsAt, zone)}, ${fmtRange(startsAt, endsAt)}, od ${fmtDayShort(startsAt)}`;

/** The terms without the one that starts at that moment: the one to be replaced. */
export const termsWithout = (terms: readonly Term[], startsAt: string | null | undefined) =>
  terms.filter((term) => !startsAt || Date.parse(term.startsAt) !== Date.parse(startsAt));

export const termAt = (start: Date, minutes: number): Term => ({
  startsAt: start.toISOString(),
  endsAt: new Date(start.getTime() + minutes * 60_000).toISOString(),
});

const MIN_LESSON_MINUTES = 15;

/** How long another term for a lesson is: as long as the present one. */
export const minutesFor = (present: Term) => Math.max(MIN_LESSON_MINUTES, durationMin(present));

const CUSTOM_START_STEP_MS = 300_000;

/** The first suggestion for a custom term: the preferred start if it lies ahead, else the next five minutes. */
export function firstCustomStart(preferred: Instant | null | undefined, now: Date): Date {
  const start = new Date(preferred ?? now);
  return start > now ? start : new Date(Math.ceil(now.getTime() / CUSTOM_START_STEP_MS) * CUSTOM_START_STEP_MS);
}
