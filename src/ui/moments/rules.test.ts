import { expect, test } from 'vitest';
import { minuteOf, withDay, withTime } from './rules';

const at = (day: number, hour: number, minute: number, second = 0) => new Date(2026, 2, day, hour, minute, second);

test('a picked day keeps the time of day, a picked time keeps the day', () => {
  expect(withDay(at(31, 16, 30, 12), new Date(2026, 1, 28))).toEqual(new Date(2026, 1, 28, 16, 30, 12));
  expect(withTime(at(3, 16, 30, 12), at(9, 10, 7), 5)).toEqual(at(3, 10, 5));
  expect(withTime(at(3, 16, 30), at(3, 10, 8), 5)).toEqual(at(3, 10, 10));
  expect(withTime(at(3, 16, 30), at(3, 23, 58), 5)).toEqual(at(4, 0, 0));
});

test('a minute of the day is rounded to the step, up to the end of the day or the limit', () => {
  expect([at(1, 23, 52), at(1, 23, 53), at(1, 0, 7)].map((picked) => minuteOf(picked, 15))).toEqual([1425, 1440, 0]);
  expect(minuteOf(at(1, 22, 0), 15, 1260)).toBe(1260);
});
