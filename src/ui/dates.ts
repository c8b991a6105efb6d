// Polish dates, times and counts. A day runs from midnight to midnight where the device is.

import { capital } from './text/sentences';

/** A point in time: a date, milliseconds, or the service's ISO text. */
export type Instant = Date | number | string;

export const MINUTE_MS = 60_000;
export const DAY_MS = 86_400_000;

export const DAY_SHORT = ['nd', 'pon', 'wt', 'śr', 'czw', 'pt', 'sob'] as const;
export const DAY_LONG = ['niedziela', 'poniedziałek', 'wtorek', 'środa', 'czwartek', 'piątek', 'sobota'] as const;
export const MONTH_GEN = [
  'stycznia',
  'lutego',
  'marca',
  'kwietnia',
  'maja',
  'czerwca',
  'lipca',
  'sierpnia',
  'września',
  'października',
  'listopada',
  'grudnia',
] as const;
export const MONTH_SHORT = [
  'sty',
  'lut',
  'mar',
  'kwi',
  'maj',
  'cze',
  'lip',
  'sie',
  'wrz',
  'paź',
  'lis',
  'gru',
] as const;

/** 05 */
export const twoDigits = (value: number) => String(value).padStart(2, '0');

export function startOfDay(at: Instant): Date {
  const day = new Date(at);
  day.setHours(0, 0, 0, 0);
  return day;
}

/** The same clock time some days on, also across a change of summer time. */
export function addDays(at: Instant, days: number): Date {
  const day = new Date(at);
  day.setDate(day.getDate() + days);
  return day;
}

export function mondayOf(at: Instant): Date {
  const day = startOfDay(at);
  return addDays(day, -((day.getDay() + 6) % 7));
}

/** Calendar days from one to the other. Rounded, since a day with a change of summer time has 23 or 25 hours. */
export const daysBetween = (from: Instant, to: Instant) =>
  Math.round((startOfDay(to).getTime() - startOfDay(from).getTime()) / DAY_MS);

export const sameDay = (a: Instant, b: Instant) => startOfDay(a).getTime() === startOfDay(b).getTime();

export function nextFullHour(): Date {
  const hour = new Date();
  hour.setMinutes(0, 0, 0);
  return new Date(hour.getTime() + 3_600_000);
}

export function minuteOfDay(at: Instant): number {
  const time = new Date(at);
  return time.getHours() * 60 + time.getMinutes();
}

/** The moment at a minute of the day, by the clock: also on a day with a change of summer time. */
export function timeAt(day: Instant, minute: number): Date {
  const time = new Date(day);
  time.setHours(0, minute, 0, 0);
  return time;
}

export const durationMin = ({ startsAt, endsAt }: { startsAt: Instant; endsAt: Instant }) =>
  Math.max(0, Math.round((new Date(endsAt).getTime() - new Date(startsAt).getTime()) / 60_000));

/** The name of the device's time zone, such as Europe/Warsaw. */
export const deviceZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

/** 2025-03-05 */
export const isoDate = (day: Date) =>
  `${day.getFullYear()}-${twoDigits(day.getMonth() + 1)}-${twoDigits(day.getDate())}`;

/** 08:05 */
export function fmtTime(at: Instant): string {
  const time = new Date(at);
  return `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`;
}

/** The clock at a minute of the day: 08:05, up to 24:00. */
export function hhmm(minute: number): string {
  const shown = Math.min(1440, Math.max(0, minute));
  return `${twoDigits(Math.floor(shown / 60))}:${twoDigits(shown % 60)}`;
}

/** 08:05:09 */
export const fmtSeconds = (at: Instant) => `${fmtTime(at)}:${twoDigits(new Date(at).getSeconds())}`;

/** 8:05 */
export function fmtClock(at: Instant): string {
  const time = new Date(at);
  return `${time.getHours()}:${twoDigits(time.getMinutes())}`;
}

/** 08:05–09:05 */
export const fmtRange = (from: Instant, to: Instant) => `${fmtTime(from)}–${fmtTime(to)}`;

/** 03.03 */
export function fmtDayMonth(at: Instant): string {
  const day = new Date(at);
  return `${twoDigits(day.getDate())}.${twoDigits(day.getMonth() + 1)}`;
}

/** 3.03.2025 */
export function fmtDigits(at: Instant): string {
  const day = new Date(at);
  return `${day.getDate()}.${twoDigits(day.getMonth() + 1)}.${day.getFullYear()}`;
}

/** 3 marca */
export function fmtDate(at: Instant): string {
  const day = new Date(at);
  return `${day.getDate()} ${MONTH_GEN[day.getMonth()]}`;
}

/** 3 marca 2025 */
export const fmtDateYear = (at: Instant) => `${fmtDate(at)} ${new Date(at).getFullYear()}`;

/** 3 mar */
function shortDate(at: Instant): string {
  const day = new Date(at);
  return `${day.getDate()} ${MONTH_SHORT[day.getMonth()]}`;
}

/** 3 mar, 16:00 */
export const fmtDateTime = (at: Instant) => `${shortDate(at)}, ${fmtTime(at)}`;

/** pon 3 mar */
export const fmtDayShort = (at: Instant) => `${DAY_SHORT[new Date(at).getDay()]} ${shortDate(at)}`;

/** pon 3 mar 16:00 */
export const fmtStart = (at: Instant) => `${fmtDayShort(at)} ${fmtTime(at)}`;

/** pon 3 mar, 16:00 */
export const fmtDayTime = (at: Instant) => `${fmtDayShort(at)}, ${fmtTime(at)}`;

/** pon 3 mar, 16:00–17:00 */
export const fmtDayRange = (from: Instant, to: Instant) => `${fmtDayShort(from)}, ${fmtRange(from, to)}`;

/** Poniedziałek */
export const fmtWeekday = (at: Instant) => capital(DAY_LONG[new Date(at).getDay()] ?? '');

/** Poniedziałek, 3 marca */
export const fmtDayLong = (at: Instant) => `${fmtWeekday(at)}, ${fmtDate(at)}`;

export function relativeDayLabel(at: Instant, now: Instant = new Date()): string {
  const offset = daysBetween(now, at);
  if (offset === 0) return 'Dziś';
  if (offset === 1) return 'Jutro';
  return offset === -1 ? 'Wczoraj' : fmtDayLong(at);
}

/** 45 min, 1 h, 1 h 30 min */
export function fmtMinutes(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  if (hours === 0) return `${rest} min`;
  return rest === 0 ? `${hours} h` : `${hours} h ${rest} min`;
}

/** The form a noun takes after a number: 1 lekcja, 2 lekcje, 5 lekcji. */
export function pluralForm(count: number, one: string, few: string, many: string): string {
  const size = Math.abs(count);
  const tens = size % 100;
  const isFew = size % 10 >= 2 && size % 10 <= 4 && (tens < 12 || tens > 14);
  return size === 1 ? one : isFew ? few : many;
}

/** The number and its noun: 5 lekcji. */
export const plural = (count: number, one: string, few: string, many: string) =>
  `${count} ${pluralForm(count, one, few, many)}`;
