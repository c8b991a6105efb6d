import { expect, test } from 'vitest';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { boxAt, dayRecords, gridSize, GUTTER, minuteAt, slotAt, slotLabel, tilesOf, layoutColumn } from './geometry';

const DAY = new Date(2027, 2, 3);
const at = (time: string, day = 3) => new Date(`2027-03-0${day}T${time}`).toISOString();

const lesson = (from: string, to: string, fields: Partial<ScheduledLesson> = {}): ScheduledLesson => ({
  id: from,
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: at(from),
  endsAt: at(to),
  instructorId: 'kacper',
  ...fields,
});

const size = { columnWidth: 106, hourHeight: 56 };
const tiles = (...lessons: ScheduledLesson[]) => {
  const [record] = dayRecords([DAY], lessons, [], []);
  return tilesOf(record!, size).map(({ left, top, width, height }) => [left, top, width, height]);
};

test('lessons at the same time share the width of their day', () => {
  expect(tiles(lesson('10:00', '11:00'), lesson('11:00', '12:00'))).toEqual([
    [3, 560, 100, 56],
    [3, 616, 100, 56],
  ]);
  // The third takes the lane that the first has left.
  expect(tiles(lesson('10:00', '11:00'), lesson('10:30', '11:30'), lesson('11:00', '12:00'))).toEqual([
    [3, 560, 48, 56],
    [53, 588, 48, 56],
    [3, 616, 48, 56],
  ]);
  expect(tiles(lesson('10:00', '10:15'))).toEqual([[3, 560, 100, 44]]);
});

test('a cancelled lesson takes no room unless it is asked for again', () => {
  const cancelled = lesson('10:00', '11:00', { status: 'CANCELLED' });
  const asked = lesson('12:00', '13:00', { status: 'CANCELLED', awaiting: true });
  const [record] = dayRecords([DAY], [cancelled, asked], [], []);
  expect(record!.cancelled).toEqual([cancelled]);
  expect(record!.placed.map(({ item }) => item)).toEqual([asked]);
});

test('time off over midnight shows on both days', () => {
  const night = { id: 'night', instructorId: 'kacper', kind: 'OTHER', note: null } as const;
  const days = [DAY, new Date(2027, 2, 4), new Date(2027, 2, 5)];
  const records = dayRecords(days, [], [], [{ ...night, startsAt: at('22:00'), endsAt: at('06:00', 4) }]);
  expect(records.map(({ off }) => off.map(({ from, to }) => [from, to]))).toEqual([[[1320, 1440]], [[0, 360]], []]);
});

test.each([
  [9 * 56 + 1, 540],
  [9 * 56 + 13, 540],
  [9 * 56 + 14, 555],
  [24 * 56, 1425],
])('a tap %d px below midnight means minute %d', (y, minute) => {
  expect(minuteAt(y, 56)).toBe(minute);
});

// A lesson at 10:00 on the second of three days.
test.each([
  ['straight down by an hour', 0, 56, 1, 660],
  ['by less than half a step', 52, 6, 1, 600],
  ['to the next day', 53, 8, 2, 615],
  ['out of the top and the side', -900, -900, 0, 0],
  ['out of the bottom and the other side', 900, 9000, 2, 1425],
])('a tile that is dragged %s', (_, right, down, column, minute) => {
  expect(slotAt({ column: 1, top: 560 }, right, down, 3, size)).toEqual({ column, minute });
});

test('the topmost tile is the one that is taken', () => {
  const boxes = [
    { id: 'below', left: 0, top: 0, width: 50, height: 44 },
    { id: 'above', left: 0, top: 14, width: 50, height: 44 },
  ];
  expect(boxAt(boxes, 10, 20)?.id).toBe('above');
  expect(boxAt(boxes, 10, 10)?.id).toBe('below');
  expect(boxAt(boxes, 60, 20)).toBeNull();
});

test('a week has taller hours, and a place is a time on the clock of its day', () => {
  expect(gridSize(GUTTER + 700, 7)).toEqual({ columnWidth: 100, hourHeight: 68 });
  expect(gridSize(GUTTER + 300, 3)).toEqual({ columnWidth: 100, hourHeight: 56 });
  expect(slotLabel(DAY, 545)).toBe('śr 09:05');
});

const day = (...spans: string[]) =>
  spans.map((span) => {
    const [startsAt = '', endsAt = ''] = span.split('-').map((time) => `2027-03-01T${time}:00Z`);
    return { startsAt, endsAt };
  });

test.each([
  [
    ['09:00-10:00', '10:00-11:00'],
    ['0/1', '0/1'],
  ],
  [
    ['09:00-10:00', '09:30-10:30', '10:00-11:00'],
    ['0/2', '1/2', '0/2'],
  ],
  [
    ['09:00-12:00', '10:30-11:00', '09:30-10:00'],
    ['0/2', '1/2', '1/2'],
  ],
  [
    ['09:00-10:00', '09:00-10:00', '09:00-10:00', '12:00-13:00'],
    ['0/3', '1/3', '2/3', '0/1'],
  ],
])('%j stand side by side at %j', (spans, columns) => {
  expect(layoutColumn(day(...spans)).map(({ level, levels }) => `${level}/${levels}`)).toEqual(columns);
});
