import { daysBetween, fmtDayShort, fmtTime, type Instant } from '#/ui/dates';

/** Above the messages of a day. */
export function relativeDay(at: Instant, now: Instant): string {
  const ago = daysBetween(at, now);
  return ago === 0 ? 'Dziś' : ago === 1 ? 'Wczoraj' : fmtDayShort(at);
}

/** Beside a conversation in the list: the time of today's, the day of others. */
export function listWhen(at: Instant | null | undefined, now: Instant): string {
  if (!at) return '';
  const ago = daysBetween(at, now);
  return ago === 0 ? fmtTime(at) : ago === 1 ? 'wczoraj' : fmtDayShort(at);
}

/** Dziś 16:00 */
export const dayAndTime = (at: Instant, now: Instant) => `${relativeDay(at, now)} ${fmtTime(at)}`;
