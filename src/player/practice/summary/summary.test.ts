import { expect, test } from 'vitest';
import type { PracticeSession, SessionSummary } from '#/learning/sessions/types';
import {
  againStart,
  celebrate,
  goalJustReached,
  headlineOf,
  mistakesStart,
  scoreOf,
  spokenResult,
  summaryHeadline,
} from './rules';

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

test('a test whose result is withheld tells how many responses were right, and no verdict', () => {
  const summary = summaryOf({ kind: 'TEST' });
  expect([scoreOf(summary), headlineOf(summary).title]).toEqual([80, 'Sprawdzian oddany.']);
  expect(spokenResult(summary, true, undefined)).toBe('Sprawdzian oddany. Wynik 80 procent');
});

test('the result is read out', () => {
  expect(spokenResult(summaryOf({}), true, 'Quiz zaliczony: 80%')).toBe(
    'Świetna sesja. Trafność 80 procent, 4 z 5. 40 punktów. Quiz zaliczony: 80%',
  );
});

test.each([
  [5, 5, true, 'Bezbłędnie.'],
  [5, 4, false, 'Świetna sesja.'],
  [199, 99, false, 'Dobra robota.'],
  [0, 0, false, 'Trudna sesja.'],
])('of %i questions %i right, flawless: %s, is "%s"', (total, correct, perfect, title) => {
  expect(summaryHeadline({ total, correct, perfect }).title).toBe(title);
});

const sessionOf = (fields: Partial<PracticeSession>) =>
  ({ courseId: 'c', kind: 'REVIEW', ...fields }) as PracticeSession;

test.each([
  [
    { kind: 'LESSON', lessonId: 'l' },
    { courseId: 'c', kind: 'LESSON', lessonId: 'l' },
  ],
  [{ kind: 'LESSON' }, null],
  [{ kind: 'MISTAKES' }, { courseId: 'c', kind: 'MISTAKES' }],
  [{ kind: 'REVIEW', assignmentId: 'a' }, null],
  [{ kind: 'TEST' }, null],
  [{ kind: 'INTERACTIVE' }, null],
] as const)('%j once more is %j', (session, start) => {
  expect(againStart(sessionOf(session))).toEqual(start);
});

test.each([
  ['REVIEW', 2, { courseId: 'c', kind: 'MISTAKES' }],
  ['REVIEW', 0, null],
  ['MISTAKES', 2, null],
  ['TEST', 2, null],
])('after a %s with %i mistakes one may go on with %j', (kind, count, start) => {
  const summary = { kind, mistakes: Array.from({ length: count }, () => ({})) } as SessionSummary;
  expect(mistakesStart(sessionOf({}), summary)).toEqual(start);
});
