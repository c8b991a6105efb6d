import { expect, test } from 'vitest';
import { categoryRows, cellState, formatClock, parseClock } from './rules';

const on = { inApp: true, push: true, email: true, digest: true };

test('categories stand in the order of the app, those it does not know at the end', () => {
  const categories = { NEWS: on, LEARNING: on, LESSONS: on };
  expect(categoryRows({ categories }).map(({ name }) => name)).toEqual(['LESSONS', 'LEARNING', 'NEWS']);
});

test('a channel that the school does not offer is off', () => {
  expect(cellState({ ...on, available: { email: false } }, 'email')).toEqual({ available: false, checked: false });
  expect(cellState({ ...on, available: {} }, 'push')).toEqual({ available: true, checked: true });
});

test.each([
  ['07:30', 450],
  ['7:30', null],
  ['24:00', null],
  ['12:60', null],
])('%s is minute %s of the day', (text, minute) => expect(parseClock(text)).toBe(minute));

test('midnight at the end of the day is a minute earlier', () => {
  expect([420, 1440].map(formatClock)).toEqual(['07:00', '23:59']);
});
