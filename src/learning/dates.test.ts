import { expect, test } from 'vitest';
import { classDateLabel, dayLabel, dueLabel } from './dates';

const now = new Date(2025, 2, 4, 23, 30);
const at = (days: number, hour = 9, minute = 5) => new Date(2025, 2, 4 + days, hour, minute).toISOString();

test.each([
  [at(-1), 'wczoraj', 'wczoraj o 9:05', 'po terminie'],
  [at(0, 23, 45), 'dziś', 'dziś o 23:45', 'dziś 23:45'],
  [at(1, 0, 15), '5.03', 'jutro o 0:15', 'jutro 0:15'],
  [at(2), '6.03', 'w czw 6.03 o 9:05', 'cz 9:05'],
  [at(6), '10.03', 'w pn 10.03 o 9:05', 'pn 9:05'],
  [at(7), '11.03', 'w wt 11.03 o 9:05', '11.03'],
])('%s is done "%s", has a class "%s" and is due "%s"', (time, day, classDate, due) => {
  expect(dayLabel(time, now)).toBe(day);
  expect(classDateLabel(time, now, true)).toBe(classDate);
  expect(dueLabel(time, now)).toBe(due);
});
