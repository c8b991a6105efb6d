// How the widgets tell times, shorter than the app.

import { daysBetween, fmtDayMonth } from '#/ui/dates';

const STALE_AFTER_MS = 2 * 3_600_000;
export const STALE_TEXT = 'Nieaktualne · otwórz aplikację';

const WEEKDAYS = ['Nd', 'Pn', 'Wt', 'Śr', 'Cz', 'Pt', 'So'];

/** A time that can't be read makes no number: that is out of date too. */
export const isStale = (fetchedAt: string, now: number) => !(now - Date.parse(fetchedAt) <= STALE_AFTER_MS);

/** Dziś, Jutro, Pt 07.03 */
export function dayLabel(startsAt: string, now: number): string {
  const days = daysBetween(now, startsAt);
  if (days === 0) return 'Dziś';
  return days === 1 ? 'Jutro' : `${WEEKDAYS[new Date(startsAt).getDay()]} ${fmtDayMonth(startsAt)}`;
}
