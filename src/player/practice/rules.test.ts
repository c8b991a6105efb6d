import { expect, test } from 'vitest';
import type { PracticeSession, SessionSummary } from '#/learning/sessions/types';
import { assignmentExitText, closeLabel, exitAction, leaveTestText, unansweredLine } from './exit';
import { againStart, mistakesStart, parseStartParams } from './start';
import { initialPlayer } from './state/reducer';
import type { PlayerState } from './state/types';

test.each([
  [
    { course: 'c', kind: 'REVIEW', lesson: '', assignment: ['a', 'b'] },
    { courseId: 'c', kind: 'REVIEW', assignmentId: 'a' },
  ],
  [
    { course: 'c', kind: 'LESSON', lesson: '../x' },
    { courseId: 'c', kind: 'LESSON' },
  ],
  [{ course: 'c', kind: 'PREVIEW' }, null],
  [{ kind: 'REVIEW' }, null],
])('the address %j starts %j', (params, start) => {
  expect(parseStartParams(params)).toEqual(start);
});

const sessionOf = (fields: Partial<PracticeSession>) =>
  ({ courseId: 'c', kind: 'REVIEW', status: 'OPEN', ...fields }) as PracticeSession;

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

test.each<[Partial<PracticeSession> | null, Partial<PlayerState> & { isOver?: boolean }, string, string]>([
  [{}, { results: {} }, 'leave', 'Zamknij'],
  [{}, {}, 'confirm-finish', 'Zakończ i wyjdź'],
  [{}, { finishFailures: 1 }, 'leave', 'Zamknij'],
  [{}, { phase: 'finishing' }, 'confirm-finish', 'Zakończ i wyjdź'],
  [{}, { phase: 'summary' }, 'leave', 'Zamknij'],
  [{ status: 'FINISHED' }, {}, 'leave', 'Zamknij'],
  [{ assignmentId: 'a' }, {}, 'confirm-assignment', 'Wyjdź z zadanej powtórki'],
  [{ assignmentId: 'a' }, { results: {} }, 'leave', 'Zamknij'],
  [{ kind: 'PREVIEW' }, {}, 'leave', 'Zamknij'],
  [{ kind: 'TEST' }, { results: {} }, 'confirm-leave-test', 'Wyjdź ze sprawdzianu'],
  [{ kind: 'TEST' }, { isOver: true }, 'leave', 'Wyjdź ze sprawdzianu'],
  [null, { phase: 'failed' }, 'leave', 'Zamknij'],
])('leaving %j in the state %j takes "%s"', (session, fields, action, label) => {
  const results = { 0: { result: 'CORRECT', explanation: '', points: 0, willReturn: false } } as const;
  const state = {
    ...initialPlayer,
    phase: 'playing' as const,
    results,
    session: session && sessionOf(session),
    ...fields,
  };
  expect([exitAction(state), closeLabel(state, state.session?.kind ?? null)]).toEqual([action, label]);
});

test('the ways out say what they mean', () => {
  const now = new Date(2025, 2, 4, 12);
  expect(assignmentExitText(null, now)).toContain('zostają — dokończysz później. Zakończ, jeśli');
  expect(assignmentExitText(new Date(2025, 2, 5, 18).toISOString(), now)).toContain('przed terminem (jutro 18:00)');
  expect(assignmentExitText(new Date(2025, 2, 3).toISOString(), now)).toContain('Termin zadania już minął.');
  expect(leaveTestText(undefined)).toBe('Wrócisz do tych samych pytań, dopóki sprawdzian trwa.');
  expect([1, 3, 5].map(unansweredLine)).toEqual([
    '1 pytanie zostało bez odpowiedzi.',
    '3 pytania zostały bez odpowiedzi.',
    '5 pytań zostało bez odpowiedzi.',
  ]);
});
