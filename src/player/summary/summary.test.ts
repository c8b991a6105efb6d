import { expect, test } from 'vitest';
import type { SessionSummary } from '#/learning/sessions/types';
import { headlineOf, scoreOf, spokenResult } from './headline';
import { celebrate, goalJustReached } from './rules';

const summaryOf = (fields: Partial<SessionSummary>) =>
  ({ kind: 'REVIEW', total: 5, correct: 4, points: 40, perfect: false, test: null, ...fields }) as SessionSummary;

test.each([
  [2, { goal: 3, done: 4 }, true],
  [3, { goal: 3, done: 4 }, false],
  [null, { goal: 3, done: 3 }, true],
  [null, { goal: 3, done: 4 }, false],
  [0, { goal: 0, done: 1 }, false],
])('with %s done before, %j has just been reached: %s', (before, goal, reached) => {
  expect(goalJustReached(before, goal)).toBe(reached);
});

test.each<[Partial<SessionSummary>, boolean, boolean]>([
  [{ perfect: true }, false, true],
  [{ dailyGoal: { goal: 1, done: 1 } }, true, true],
  [{ dailyGoal: { goal: 1, done: 1 } }, false, false],
  [{ kind: 'TEST', perfect: true }, true, false],
  [{ total: 0, perfect: true }, true, false],
])('%j, counted for the goal: %s, is a party: %s', (fields, gamification, party) => {
  expect(celebrate(summaryOf(fields), 0, gamification)).toBe(party);
});

test('a test whose result is withheld tells how many answers were right, and no verdict', () => {
  const summary = summaryOf({ kind: 'TEST' });
  expect([scoreOf(summary), headlineOf(summary).title]).toEqual([80, 'Sprawdzian oddany.']);
  expect(spokenResult(summary, true, undefined)).toBe('Sprawdzian oddany. Wynik 80 procent');
});

test('the result is read out', () => {
  expect(spokenResult(summaryOf({}), true, 'Quiz zaliczony: 80%')).toBe(
    'Świetna sesja. Trafność 80 procent, 4 z 5. 40 punktów. Quiz zaliczony: 80%',
  );
});
