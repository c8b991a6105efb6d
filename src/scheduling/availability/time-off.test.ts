import { expect, test } from 'vitest';
import type { ScheduledLesson } from '../lessons/types';
import { collisions, timeOffInDay, timeOffLabel, timeOffPeriods } from './time-off';

const at = (day: number, hour = 0, minute = 0) => new Date(2027, 2, day, hour, minute);
const span = (from: Date, to: Date) => ({ startsAt: from.toISOString(), endsAt: to.toISOString() });
const lesson = (id: string, from: Date, to: Date, status = 'PLANNED') =>
  ({ id, status, ...span(from, to) }) as ScheduledLesson;

test('whole days are one period, hours one for each day', () => {
  const days = [at(3, 15), at(1), at(2)];
  expect(timeOffPeriods({ days })).toEqual([span(at(1), at(4))]);
  expect(timeOffPeriods({ days, hours: { from: 540, to: 1020 } })).toEqual([
    span(at(1, 9), at(1, 17)),
    span(at(2, 9), at(2, 17)),
    span(at(3, 9), at(3, 17)),
  ]);
  expect(timeOffPeriods({ days: [] })).toEqual([]);
});

test.each([
  [at(5), at(6), 'Wolne · pt'],
  [at(1), at(4), 'Wolne · pon–śr'],
  [at(1, 9, 30), at(1, 17), 'Wolne · 09:30–17'],
])('%s to %s: %s', (from, to, label) => {
  expect(timeOffLabel(span(from, to))).toBe(label);
});

test('a day shows its part of a period', () => {
  const period = span(at(1, 22), at(2, 2));
  expect(timeOffInDay(period, at(2, 12))).toEqual({ from: 0, to: 120 });
  expect(timeOffInDay(period, at(1, 12))).toEqual({ from: 1320, to: 1440 });
  expect(timeOffInDay(span(at(1), at(2)), at(2))).toBeNull();
  // The clocks go forward on this day, which has an hour less.
  expect(timeOffInDay(span(at(28, 10), at(28, 12)), at(28))).toEqual({ from: 600, to: 720 });
  expect(timeOffInDay(span(at(27), at(30)), at(28))).toEqual({ from: 0, to: 1440 });
});

test('only planned lessons inside the time off collide', () => {
  const lessons = [
    lesson('before', at(1, 8), at(1, 9)),
    lesson('inside', at(1, 8, 30), at(1, 9, 30)),
    lesson('done', at(1, 10), at(1, 11), 'COMPLETED'),
  ];
  expect(collisions(lessons, at(1, 9), at(1, 17)).map(({ id }) => id)).toEqual(['inside']);
});
