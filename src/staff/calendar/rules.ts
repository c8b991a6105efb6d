import { isoDay, templateRanges } from '#/scheduling/availability/duty-hours';
import type { AvailabilityTemplate } from '#/scheduling/availability/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { NameOf } from '#/session/people/directory';
import { addDays, DAY_SHORT, fmtDate, minuteOfDay, mondayOf, startOfDay } from '#/ui/dates';
import type { WindowClass } from '#/ui/theme';

export type CalendarMode = 'day' | '3days' | 'week' | 'list';

export const DEFAULT_MODE: Record<WindowClass['cls'], CalendarMode> = {
  compact: 'day',
  medium: '3days',
  expanded: 'week',
};

/** How many days a view shows, and how far it turns. */
export const PAGE_DAYS: Record<CalendarMode, number> = { day: 1, '3days': 3, week: 7, list: 7 };

/** The days from `first` on, each at midnight. */
export const daysFrom = (first: Date, count: number) => Array.from({ length: count }, (_, day) => addDays(first, day));

export const daysOf = (mode: CalendarMode, anchor: Date): Date[] =>
  daysFrom(mode === 'week' || mode === 'list' ? mondayOf(anchor) : startOfDay(anchor), PAGE_DAYS[mode]);

/** The whole weeks around the days, so that moving around inside a week needs no request. */
export function weeksAround(days: readonly Date[]): { from: string; to: string } {
  const [first = new Date()] = days;
  const last = days.at(-1) ?? first;
  return { from: mondayOf(first).toISOString(), to: addDays(mondayOf(last), 7).toISOString() };
}

const HOUR = 60;
/** Where a day begins when nothing is known of it. */
export const MORNING = 8 * HOUR;

/** Where a day first shows: an hour before duty begins, else before the earliest lesson. */
export function initialMinute(
  days: readonly Date[],
  templates: readonly AvailabilityTemplate[],
  lessons: readonly Pick<ScheduledLesson, 'startsAt'>[],
): number {
  const duty = days.flatMap((day) => templateRanges(templates, isoDay(day)).map(({ from }) => from));
  const starts = duty.length > 0 ? duty : lessons.map(({ startsAt }) => minuteOfDay(startsAt));
  const base = starts.length > 0 ? Math.min(...starts) : MORNING;
  return Math.max(0, base - HOUR);
}

/** śr 3 marca, 1–7 marca, 29 marca – 4 kwietnia */
export function titleOf(days: readonly Date[]): string {
  const [first = new Date()] = days;
  const last = days.at(-1) ?? first;
  if (days.length === 1) return `${DAY_SHORT[first.getDay()]} ${fmtDate(first)}`;
  if (first.getMonth() !== last.getMonth()) return `${fmtDate(first)} – ${fmtDate(last)}`;
  return `${first.getDate()}–${fmtDate(last)}`;
}

/** The width of a letter, as a part of the font size. A short title has fewer narrow ones to make up for its "m". */
const LETTER = 0.57;
const SPARE_LETTERS = 0.35;

/** Breaks a title into two lines. Left to itself, the text would keep a day and its month together. */
const inHalves = (title: string) =>
  title.includes('– ') ? title.replace('– ', '–\n') : title.replace(/ (?=\S+$)/, '\n');

/** How much larger a title must get for a second line to be worth it. */
const WORTH_A_LINE = 1.1;

/** Sets a title as large as its room allows: on one line, or on two that are no larger than `halved`. */
export function fitTitle(title: string, room: number, whole: number, halved: number) {
  const sizeOf = (letters: number) => room / ((letters + SPARE_LETTERS) * LETTER);
  const halves = inHalves(title);
  const one = Math.min(sizeOf(title.length), whole);
  const two = Math.min(sizeOf(Math.max(...halves.split('\n').map(({ length }) => length))), halved);
  return one * WORTH_A_LINE >= two ? { size: one, text: title } : { size: two, text: halves };
}

/** Cancelled, and not asked for again. */
export const isCancelled = ({ status, awaiting }: ScheduledLesson) => status === 'CANCELLED' && !awaiting;

/** Zofia Lipka · Oliwia */
export function withTeacher(label: string, teacher: string | undefined): string {
  const first = teacher?.trim().split(/\s/)[0];
  return first ? `${label} · ${first}` : label;
}

export type Teacher = { id: string; name: string };

/** Whom the calendar can be narrowed to. The one chosen stays on offer in a week without lessons of theirs. */
export function teachersOf(ids: readonly string[], chosen: Teacher | null, nameOf: NameOf): Teacher[] {
  const teachers = ids.map((id) => ({ id, name: nameOf(id) ?? 'Nauczyciel' }));
  if (chosen && !ids.includes(chosen.id)) teachers.push(chosen);
  return teachers.length > 1 ? teachers : [];
}

/** The midnights of days with lessons that take place. */
export const busyDays = (lessons: readonly ScheduledLesson[]) =>
  new Set(lessons.filter(({ status }) => status !== 'CANCELLED').map(({ startsAt }) => startOfDay(startsAt).getTime()));
