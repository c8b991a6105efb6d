import { expect, test } from 'vitest';
import { testCardState, testScore } from './rules';
import { examChip, examWindow, testConfirmLines, testMeta, testNodeLabel } from './texts';
import type { MyTestState, PracticeTest, TestAttempt } from './types';

const now = new Date(2025, 2, 4, 12);
const inDays = (days: number) => new Date(2025, 2, 4 + days, 8).toISOString();

const exam: PracticeTest = {
  id: 't',
  courseId: 'c',
  lessonId: 'l',
  sourceLessonIds: [],
  questionCount: 10,
  timeLimitMinutes: null,
  maxAttempts: 3,
  passPercent: 60,
  reveal: 'AFTER_PASS',
  opensAt: null,
  closesAt: null,
  status: 'PUBLISHED',
  closed: false,
};
const mine: MyTestState = {
  testId: 't',
  attempts: 0,
  maxAttempts: 3,
  best: null,
  canStart: false,
  reason: null,
  inProgressSessionId: null,
};
const best = { scorePct: 72.5, correct: 8, total: 11, passed: true } as TestAttempt;
const unavailable = (reason: string) => ({ kind: 'unavailable', reason });

test.each<[string, Partial<PracticeTest>, Partial<MyTestState> | null, object, string]>([
  ['not loaded', {}, null, { kind: 'loading' }, 'Sprawdzian'],
  [
    'running',
    {},
    { canStart: true, inProgressSessionId: 's', best },
    { kind: 'inProgress', sessionId: 's' },
    'Sprawdzian · w trakcie',
  ],
  ['never tried', {}, { canStart: true }, { kind: 'available', retry: false }, 'Sprawdzian · do zrobienia'],
  [
    'passed, with tries left',
    {},
    { canStart: true, attempts: 1, best },
    { kind: 'available', retry: true },
    'Sprawdzian · kolejne podejście',
  ],
  ['passed', {}, { best }, { kind: 'result' }, 'Sprawdzian · zaliczony 73%'],
  ['without a percentage', {}, { best: { ...best, scorePct: null } }, { kind: 'result' }, 'Sprawdzian · oddany'],
  [
    'refused',
    { closed: true },
    { reason: ' Najpierw zapłać smokowi. ' },
    unavailable('Najpierw zapłać smokowi.'),
    'Sprawdzian · niedostępny',
  ],
  [
    'closed',
    { closed: true, opensAt: inDays(1) },
    { reason: '  ' },
    unavailable('Sprawdzian jest zamknięty.'),
    'Sprawdzian · niedostępny',
  ],
  ['ahead', { opensAt: inDays(1) }, {}, unavailable('Otwiera się jutro 8:00.'), 'Sprawdzian · niedostępny'],
  [
    'used up',
    { opensAt: 'kiedyś' },
    { attempts: 3 },
    unavailable('Wykorzystano wszystkie podejścia.'),
    'Sprawdzian · niedostępny',
  ],
  ['nobody knows why', {}, {}, unavailable('Sprawdzian jest teraz niedostępny.'), 'Sprawdzian · niedostępny'],
])('a test that is %s', (_, fields, my, state, label) => {
  const one = { ...exam, ...fields };
  const known = my && { ...mine, ...my };
  expect(testCardState(one, known, now)).toEqual(state);
  expect(testNodeLabel(one, known)).toBe(label);
});

test('a state that failed to load is told from one on its way; a path may know no test for its lesson', () => {
  expect(testCardState(exam, null, now, true)).toEqual({ kind: 'error' });
  expect(testNodeLabel(undefined, null)).toBe('Sprawdzian');
  expect(testScore({ ...mine, best })).toEqual({ pct: 73, share: '8/11', line: '73% · 8/11', passed: true });
});

test.each<[Partial<PracticeTest>, Partial<MyTestState> | null, string]>([
  [{}, null, '10 pytań · bez limitu czasu · 3 podejścia'],
  [{}, { attempts: 1 }, '10 pytań · bez limitu czasu · podejścia 1 z 3'],
  [{ timeLimitMinutes: 40, closesAt: inDays(2) }, { maxAttempts: 22 }, '10 pytań · 40 min · 22 podejść · do cz 8:00'],
  [{ closesAt: inDays(0), maxAttempts: 1 }, null, '10 pytań · bez limitu czasu · 1 podejście'],
  [{ closesAt: inDays(2), closed: true, maxAttempts: 5 }, null, '10 pytań · bez limitu czasu · 5 podejść'],
])('of %o and %o the card says "%s"', (fields, my, meta) => {
  expect(testMeta({ ...exam, ...fields }, my && { ...mine, ...my }, now)).toBe(meta);
});

const lines = (fields: Partial<PracticeTest>, my: Partial<MyTestState> | null) =>
  testConfirmLines({ ...exam, ...fields }, my && { ...mine, ...my }, now).map(({ icon, text }) => `${icon}: ${text}`);
test('before a test begins', () => {
  expect(lines({ timeLimitMinutes: 40, closesAt: inDays(1), closed: true }, { attempts: 1, maxAttempts: 2 })).toEqual([
    'list: 10 pytań, zaliczenie od 60%.',
    'clock: 40 min od startu. Zegar biegnie także, gdy wyjdziesz z aplikacji.',
    'flag: To ostatnie podejście (2 z 2).',
    'clock: Oddaj najpóźniej jutro 8:00.',
    'check: Wynik zobaczysz zaraz po oddaniu. Poprawne odpowiedzi pozostają ukryte do zaliczenia sprawdzianu.',
    'lock: Do oddania sprawdzianu inne quizy i powtórki w kursie są wstrzymane.',
  ]);
  expect(lines({ reveal: 'NEVER' }, null).slice(1, 4)).toEqual([
    'clock: Bez limitu czasu — możesz wrócić do sprawdzianu później.',
    'flag: Podejście 1 z 3.',
    'check: Wynik zobaczysz zaraz po oddaniu, bez poprawnych odpowiedzi.',
  ]);
  expect(lines({ maxAttempts: 1, reveal: 'LATER' as never }, null)[2]).toBe('flag: Masz jedno podejście.');
  expect(lines({ reveal: 'LATER' as never }, null)).toHaveLength(4);
});

test('an exam tells how it went and when it can be begun', () => {
  expect(examChip({ status: 'IN_PROGRESS', result: { points: 9, maxPoints: 10, passed: true } })?.label).toBe(
    'Zaliczony',
  );
  expect(examChip({ status: 'GRADED', result: { points: 9, maxPoints: 10 } })?.label).toBe('Oceniony');
  const notBegun = { available: false, status: 'NOT_STARTED' } as const;
  const times = { availableFrom: '2027-03-04T08:05:00', availableUntil: '2027-03-05T18:00:00' };
  expect([
    examWindow({ ...notBegun, window: null }).labels,
    examWindow({ ...notBegun, status: 'GRADED' }).labels,
    examWindow({ ...notBegun, window: 'NOT_YET', ...times }).labels,
    examWindow({ ...notBegun, window: 'OPEN', ...times }).labels,
  ]).toEqual([
    ['Niedostępny'],
    [],
    ['start od 4 mar, 08:05', 'rozpocznij do 5 mar, 18:00'],
    ['rozpocznij do 5 mar, 18:00'],
  ]);
});
