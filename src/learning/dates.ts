// How the learn screens name a day. Each label has its own weekdays, as its place on the screen allows.

import { daysBetween, fmtClock, fmtDayMonth, type Instant } from '#/ui/dates';

const WEEKDAYS = ['nd', 'pn', 'wt', 'śr', 'czw', 'pt', 'sob'] as const;
const WEEKDAYS_TWO_LETTERS = ['nd', 'pn', 'wt', 'śr', 'cz', 'pt', 'sb'] as const;

const NEAR_DAYS = ['wczoraj', 'dziś', 'jutro'] as const;

/** 5.03 */
const dayAndMonth = (at: Instant) => fmtDayMonth(at).replace(/^0/, '');

/** When something was done: dziś, wczoraj, 5.03. */
export function dayLabel(at: Instant, now: Instant = new Date()): string {
  const ago = daysBetween(at, now);
  return ago === 0 ? 'dziś' : ago === 1 ? 'wczoraj' : dayAndMonth(at);
}

/** When a class is or was: jutro o 9:05, w czw 5.03. */
export function classDateLabel(at: Instant, now: Instant = new Date(), withTime = false): string {
  const day = NEAR_DAYS[daysBetween(now, at) + 1] ?? `w ${WEEKDAYS[new Date(at).getDay()]} ${dayAndMonth(at)}`;
  return withTime ? `${day} o ${fmtClock(at)}` : day;
}

/** When homework is due: dziś 9:05, cz 9:05, 5.03, po terminie. */
export function dueLabel(dueAt: string | null, now: Instant = new Date()): string | null {
  if (!dueAt) return null;
  if (new Date(dueAt) < new Date(now)) return 'po terminie';
  const days = daysBetween(now, dueAt);
  if (days >= 7) return dayAndMonth(dueAt);
  const day = days === 0 ? 'dziś' : days === 1 ? 'jutro' : WEEKDAYS_TWO_LETTERS[new Date(dueAt).getDay()];
  return `${day} ${fmtClock(dueAt)}`;
}
