import { expect, test } from 'vitest';
import { dotsAtEnds } from './line-ends.ts';

test.each([
  [['18:00 · Piątek'], ''],
  [['18:00 · ', 'Piątek · Ola · ', 'Fizyka'], '0 2'],
  [['18:00', 'Piątek · Ola'], ''],
])('of the lines %j the dots "%s" end one', (lines, ends) => {
  expect(dotsAtEnds(lines)).toBe(ends);
});
