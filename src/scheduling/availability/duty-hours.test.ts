import { expect, test } from 'vitest';
import { fit, merge, minutesOf, patternDiff, patternOf } from './duty-hours';
import type { AvailabilityTemplate } from './types';

const block = (id: string, dayOfWeek: number, startsAtTime: string, endsAtTime: string): AvailabilityTemplate => ({
  id,
  instructorId: 't',
  dayOfWeek,
  startsAtTime,
  endsAtTime,
  timezone: 'Europe/Warsaw',
  active: true,
});

test('reads the minute of a clock time', () => {
  expect(['8', '08:30', '24:00'].map(minutesOf)).toEqual([480, 510, 1440]);
});

test('ranges that touch or overlap become one', () => {
  const ranges = [
    { from: 600, to: 660 },
    { from: 540, to: 600 },
    { from: 700, to: 700 },
    { from: 550, to: 560 },
  ];
  const before = structuredClone(ranges);
  expect(merge(ranges)).toEqual([{ from: 540, to: 660 }]);
  expect(ranges).toEqual(before);
});

test('only changed days are written, and those as a whole', () => {
  const templates = [
    block('mon1', 1, '09:00', '10:00'),
    block('mon2', 1, '10:00', '12:00'),
    block('tue1', 2, '09:00', '10:00'),
    block('tue2', 2, '12:00', '13:00'),
    { ...block('old', 2, '15:00', '16:00'), active: false },
  ];
  const pattern = new Map(patternOf(templates));
  expect(patternDiff(templates, pattern)).toEqual({ toDeactivate: [], toCreate: [] });

  pattern.set(1, [{ from: 540, to: 720 }]);
  pattern.set(2, [
    { from: 540, to: 600 },
    { from: 1380, to: 1500 },
  ]);
  expect(patternDiff(templates, pattern)).toEqual({
    toDeactivate: ['tue1', 'tue2'],
    toCreate: [
      { dayOfWeek: 2, startsAtTime: '09:00', endsAtTime: '10:00' },
      { dayOfWeek: 2, startsAtTime: '23:00', endsAtTime: '24:00' },
    ],
  });
});

test.each([
  [540, 650, 60, 0, { fits: 1, rest: 50, missing: 10, extendTo: 660 }],
  [540, 660, 45, 10, { fits: 2, rest: 20, missing: 35, extendTo: null }],
  [1380, 1430, 60, 0, { fits: 0, rest: 50, missing: 10, extendTo: 1440 }],
  [1390, 1440, 60, 0, { fits: 0, rest: 50, missing: 10, extendTo: null }],
  [540, 600, 0, 0, { fits: 0, rest: 60, missing: 0, extendTo: null }],
])('from %i to %i, lessons of %i with a pause of %i', (from, to, lesson, pause, result) => {
  expect(fit({ from, to }, lesson, pause)).toEqual(result);
});
