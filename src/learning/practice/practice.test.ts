import { expect, test } from 'vitest';
import { goalLine, goalProgress, streakGrid, streakLine } from './rules';

test.each([
  [0, true, 'Zacznij serię — wróć jutro do nauki.'],
  [1, true, 'Pierwszy dzień serii. Wróć jutro!'],
  [1, false, 'Seria: 1 dzień.'],
  [12, true, 'Seria: 12 dni. Tak trzymaj!'],
])('a streak of %i, longer today: %s', (days, extendedToday, line) => {
  expect(streakLine({ days, extendedToday })).toBe(line);
});

test.each([
  [0, 0, 'Cel dnia zrobiony'],
  [3, 4, 'Cel dnia zrobiony'],
  [2, 1, 'Jeszcze 1 sesja do celu'],
  [3, 1, 'Jeszcze 2 sesje do celu'],
])('of %i sessions %i done', (goal, done, line) => {
  expect(goalLine({ goal, done })).toBe(line);
});

test('the last row of the streak is this week', () => {
  const days = Array.from({ length: 35 }, (_, index) => index === 0 || index === 34);
  const sunday = streakGrid(days, new Date(2026, 2, 8, 23)).flat();
  expect(sunday.map(({ value }) => value)).toEqual(days);
  expect(sunday.findIndex(({ today }) => today)).toBe(34);

  const monday = streakGrid(days, new Date(2026, 2, 9));
  expect(monday[4]?.map(({ value }) => value)).toEqual([true, null, null, null, null, null, null]);
  expect(monday[0]?.[0]).toEqual({ value: false, today: false });
});

test('the goal is never more than reached', () => {
  expect([{ goal: 2, done: 3 }, { goal: 4, done: 1 }, { goal: 0, done: 1 }, null].map(goalProgress)).toEqual([
    1, 0.25, 0, 0,
  ]);
});
