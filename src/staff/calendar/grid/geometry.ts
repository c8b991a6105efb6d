// The time grid in numbers: where everything stands, and which time a point of it means.

import { useState } from 'react';
import { DAY_MINUTES, isoDay, templateRanges, type MinuteRange } from '#/scheduling/availability/duty-hours';
import { timeOffInDay, timeOffLabel } from '#/scheduling/availability/time-off';
import type { AvailabilityTemplate, UnavailabilityPeriod } from '#/scheduling/availability/types';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/rules';
import type { Term } from '#/scheduling/terms/types';
import { DAY_SHORT, durationMin, hhmm, minuteOfDay, startOfDay } from '#/ui/dates';
import { isCancelled } from '../rules';
import { hasDetail } from '../tiles/rules';

export const GUTTER = 44;
export const PAD_TOP = 8;
export const PAD_BOTTOM = 16;

const NARROW = 84;
const MIN_TILE_HEIGHT = 44;
/** The free edge on either side of a tile. */
export const INSET = 3;
const SNAP = 15;
const LAST_START = DAY_MINUTES - SNAP;

export type GridSize = { columnWidth: number; hourHeight: number };

/** A week needs taller hours: its narrow tiles say the same on more lines. */
export const gridSize = (width: number, days: number): GridSize => ({
  columnWidth: Math.max(0, (width - GUTTER) / days),
  hourHeight: days >= 7 ? 68 : 56,
});

export const isNarrow = (width: number) => width < NARROW;

export const topOf = (minute: number, hourHeight: number) => (minute / 60) * hourHeight;

/** `level` counts from the left among the `levels` equal columns that share the day's width. */
export type ColumnPlacement<T> = { item: T; level: number; levels: number };

/** Puts lessons that overlap, directly or through others, side by side in as few columns as they need. */
export function layoutColumn<T extends Term>(items: readonly T[]): ColumnPlacement<T>[] {
  const placed: ColumnPlacement<T>[] = [];
  let cluster: ColumnPlacement<T>[] = [];
  let active: { until: number; level: number }[] = [];

  const closeCluster = () => {
    const levels = Math.max(0, ...cluster.map(({ level }) => level)) + 1;
    placed.push(...cluster.map((one) => ({ ...one, levels })));
    cluster = [];
  };

  for (const item of [...items].sort(byStart)) {
    const start = Date.parse(item.startsAt);
    active = active.filter(({ until }) => until > start);
    if (active.length === 0) closeCluster();
    const taken = new Set(active.map(({ level }) => level));
    let level = 0;
    while (taken.has(level)) level++;
    active.push({ until: Date.parse(item.endsAt), level });
    cluster.push({ item, level, levels: 1 });
  }
  closeCluster();
  return placed;
}

export type DayRecord = {
  day: Date;
  placed: ColumnPlacement<ScheduledLesson>[];
  /** They take no room beside the others. */
  cancelled: ScheduledLesson[];
  duty: MinuteRange[];
  off: (MinuteRange & { id: string; label: string })[];
};

/** What each day holds. A lesson belongs to the day on which it starts. */
export function dayRecords(
  days: readonly Date[],
  lessons: readonly ScheduledLesson[],
  templates: readonly AvailabilityTemplate[],
  timeOff: readonly UnavailabilityPeriod[],
): DayRecord[] {
  const byDay = new Map(days.map((day) => [day.getTime(), [] as ScheduledLesson[]]));
  for (const lesson of lessons) byDay.get(startOfDay(lesson.startsAt).getTime())?.push(lesson);
  return days.map((day) => {
    const all = byDay.get(day.getTime()) ?? [];
    return {
      day,
      placed: layoutColumn(all.filter((lesson) => !isCancelled(lesson))),
      cancelled: all.filter(isCancelled),
      duty: templateRanges(templates, isoDay(day)),
      off: timeOff.flatMap((period) => {
        const range = timeOffInDay(period, day);
        return range ? { ...range, id: period.id, label: timeOffLabel(period) } : [];
      }),
    };
  });
}

export type TileBox = { left: number; top: number; width: number; height: number };
/** A lesson in its column. */
export type Tile = TileBox & { lesson: ScheduledLesson; narrow: boolean };

/** Lessons at the same time share the width; one that starts later lies on top. */
export const tilesOf = ({ placed }: Pick<DayRecord, 'placed'>, { columnWidth, hourHeight }: GridSize): Tile[] =>
  placed.map(({ item, level, levels }) => {
    const room = columnWidth - 2 * INSET;
    const lane = room / levels;
    return {
      lesson: item,
      left: INSET + level * lane,
      top: topOf(minuteOfDay(item.startsAt), hourHeight),
      width: levels > 1 ? lane - 2 : room,
      height: Math.max(MIN_TILE_HEIGHT, topOf(durationMin(item), hourHeight)),
      narrow: isNarrow(columnWidth / levels),
    };
  });

type Content = {
  days: readonly Date[];
  lessons: readonly ScheduledLesson[];
  templates: readonly AvailabilityTemplate[];
  timeOff: readonly UnavailabilityPeriod[];
};

/**
 * The days with all that stands in them. A hook of its own, so that the compiler remembers it: it is worked out again
 * only when the content or the width has changed.
 */
export function useGridLayout({ days, lessons, templates, timeOff }: Content) {
  const [width, setWidth] = useState(0);
  const size = gridSize(width, days.length);
  const records = dayRecords(days, lessons, templates, timeOff);
  const tiles = records.map((record) => tilesOf(record, size));
  const detailed = tiles.flatMap((some) => some.filter(hasDetail).map(({ lesson }) => lesson));
  return { width, setWidth, size, records, tiles, detailed };
}

/** The topmost box at a point; the last one lies on top. */
export function boxAt<Box extends TileBox>(boxes: readonly Box[], x: number, y: number): Box | null {
  'worklet';
  for (let at = boxes.length - 1; at >= 0; at--) {
    const box = boxes[at]!;
    if (x >= box.left && x < box.left + box.width && y >= box.top && y < box.top + box.height) return box;
  }
  return null;
}

// A worklet captures what it calls when it is created, so this has to stand above those that use it.
function clamp(value: number, low: number, high: number) {
  'worklet';
  return Math.min(high, Math.max(low, value));
}

/** The time at a height of the day, down to the quarter hour. */
export const minuteAt = (y: number, hourHeight: number) =>
  clamp(Math.floor(((y / hourHeight) * 60) / SNAP) * SNAP, 0, LAST_START);

/** A day of the grid and a time in it. */
export type Slot = { column: number; minute: number };

/** Where a tile would land that was dragged so far to the right and down: the nearest day and quarter hour. */
export function slotAt(
  { column, top }: { column: number; top: number },
  right: number,
  down: number,
  days: number,
  { columnWidth, hourHeight }: GridSize,
): Slot {
  'worklet';
  return {
    column: clamp(column + Math.round(right / columnWidth), 0, days - 1),
    minute: clamp(Math.round((((top + down) / hourHeight) * 60) / SNAP) * SNAP, 0, LAST_START),
  };
}

/** śr 09:30 */
export const slotLabel = (day: Date, minute: number) => `${DAY_SHORT[day.getDay()]} ${hhmm(minute)}`;
