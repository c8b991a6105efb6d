// Spans of one local day in minutes, and the weekly duty hours made of them.

import { hhmm } from '#/ui/dates';
import type { AvailabilityTemplate } from './types';

/** Whole minutes after local midnight, the end excluded. */
export type MinuteRange = { from: number; to: number };
/** Duty hours by weekday, 1 Monday to 7 Sunday. */
export type DutyPattern = ReadonlyMap<number, MinuteRange[]>;

export const DAY_MINUTES = 1440;

/** By weekday, 1 Monday to 7 Sunday. */
export const DAY_LABELS: Readonly<Record<number, string>> = {
  1: 'Poniedziałek',
  2: 'Wtorek',
  3: 'Środa',
  4: 'Czwartek',
  5: 'Piątek',
  6: 'Sobota',
  7: 'Niedziela',
};
const WEEK = Object.keys(DAY_LABELS).map(Number);

export function minutesOf(time: string): number {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
}

/** 1 Monday to 7 Sunday */
export const isoDay = (date: Date) => ((date.getDay() + 6) % 7) + 1;

/** The same time as few ranges in order; ranges that touch become one. */
export function merge(ranges: readonly MinuteRange[]): MinuteRange[] {
  const merged: MinuteRange[] = [];
  for (const { from, to } of ranges.filter((one) => one.to > one.from).sort((a, b) => a.from - b.from)) {
    const last = merged.at(-1);
    if (last && from <= last.to) last.to = Math.max(last.to, to);
    else merged.push({ from, to });
  }
  return merged;
}

const activeOn = (templates: readonly AvailabilityTemplate[], day: number) =>
  templates.filter(({ active, dayOfWeek }) => active && dayOfWeek === day);

export const templateRanges = (templates: readonly AvailabilityTemplate[], day: number) =>
  merge(
    activeOn(templates, day).map(({ startsAtTime, endsAtTime }) => ({
      from: minutesOf(startsAtTime),
      to: minutesOf(endsAtTime),
    })),
  );

export const patternOf = (templates: readonly AvailabilityTemplate[]): DutyPattern =>
  new Map(WEEK.map((day) => [day, templateRanges(templates, day)]));

const sameRanges = (a: MinuteRange[], b: MinuteRange[]) =>
  a.length === b.length && a.every(({ from, to }, index) => from === b[index]?.from && to === b[index]?.to);

/** What must be written so that the stored hours equal the pattern. A changed day is written anew as a whole. */
export function patternDiff(templates: readonly AvailabilityTemplate[], pattern: DutyPattern) {
  const changed = [...pattern]
    .map(([day, ranges]) => ({ day, ranges: merge(ranges) }))
    .filter(({ day, ranges }) => !sameRanges(templateRanges(templates, day), ranges));
  return {
    toDeactivate: changed.flatMap(({ day }) => activeOn(templates, day).map(({ id }) => id)),
    toCreate: changed.flatMap(({ day, ranges }) =>
      ranges.map(({ from, to }) => ({ dayOfWeek: day, startsAtTime: hhmm(from), endsAtTime: hhmm(to) })),
    ),
  };
}

export const minutesOpen = (ranges: readonly MinuteRange[]) => ranges.reduce((sum, { from, to }) => sum + to - from, 0);

/** How many lessons fit into a block, and how long it must be for one more. */
export function fit({ from, to }: MinuteRange, lesson: number, pause: number, longestExtension = 30) {
  const length = to - from;
  if (lesson <= 0) return { fits: 0, rest: length, missing: 0, extendTo: null };
  const fits = Math.max(0, Math.floor((length + pause) / (lesson + pause)));
  const rest = fits > 0 ? length - (fits * lesson + (fits - 1) * pause) : length;
  const needed = (fits + 1) * lesson + fits * pause;
  const missing = needed - length;
  const extendTo = missing <= longestExtension && from + needed <= DAY_MINUTES ? from + needed : null;
  return { fits, rest, missing, extendTo };
}
