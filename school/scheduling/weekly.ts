// Weekly rules in the RRULE form of iCalendar.

import { Problem } from '../base/index.ts';
import { plusDays } from './time.ts';

/** A series without an end is planned this far ahead. */
const OPEN_SERIES_LESSONS = 26;

const DAYS = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'];
export const dayCode = (start: string) => DAYS[new Date(start).getDay()]!;

/** 20270630T215959Z */
export const untilOf = (time: Date) => time.toISOString().replaceAll(/[-:]|\.\d+/g, '');

const partsOf = (rrule: string): Record<string, string | undefined> =>
  Object.fromEntries(rrule.split(';').map((part) => part.split('=') as [string, string]));

const toRule = (parts: Record<string, string | number | undefined>) =>
  Object.entries(parts)
    .filter(([, value]) => value !== undefined)
    .map((part) => part.join('='))
    .join(';');

/** The rule from another start on. */
export const startingAt = (rrule: string, start: string) => toRule({ ...partsOf(rrule), BYDAY: dayCode(start) });

/** The rule with an end after so many lessons. */
export const endingAfter = (rrule: string, count: number) =>
  toRule({ ...partsOf(rrule), UNTIL: undefined, COUNT: count });

export const hasEnd = (rrule: string) => /\b(?:COUNT|UNTIL)=/.test(rrule);

/** The starts of a weekly rule. */
export function startsOf(rrule: string, dtStart: string): string[] {
  const { FREQ, INTERVAL = 1, COUNT = OPEN_SERIES_LESSONS, UNTIL } = partsOf(rrule);
  if (FREQ !== 'WEEKLY') throw new Problem(400, 'validation_error');
  const starts = Array.from({ length: Number(COUNT) }, (_, index) => plusDays(dtStart, index * 7 * Number(INTERVAL)));
  return UNTIL ? starts.filter((start) => untilOf(new Date(start)) <= UNTIL) : starts;
}
