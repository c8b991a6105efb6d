/*
 * Checks what an address may start, what leaving a session asks for, and the sentences that
 * explain it. The table of exits runs `exitAction` and `closeLabel` on the same state, since the
 * button has to announce what it will do.
 */
import { expect, test } from 'vitest';
import type { PracticeSession } from '#/learning/sessions/types';
import { assignmentExitText, closeLabel, exitAction, leaveTestText, unansweredLine } from './exit';
import { initialPlayer } from './reducer';
import { answeredCount, type PlayerState } from './state';
import { parseStartParams } from './use-player';

// A repeated parameter counts by its first value, and an unusable lesson is dropped while the
// start goes on. A missing course or the kind `PREVIEW` gives no start at all.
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

// Without `results` a row has one answered question; `results: {}` means none, and then a review
// closes without asking. A test asks even so. Once its time is up it closes freely, yet keeps its
// own label, because `closeLabel` goes by the kind first.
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
  // The fields of the row come last, so they replace the default phase and results.
  const state = {
    ...initialPlayer,
    phase: 'playing' as const,
    results,
    session: session && sessionOf(session),
    ...fields,
  };
  const { phase, finishFailures } = state;
  const answered = answeredCount(state);
  // Built as `useExit` builds it: a single failed finish is enough to open the way out.
  const more = { hasFailed: finishFailures > 0, isOver: fields.isOver };
  expect(exitAction(state.session, answered, phase, more)).toBe(action);
  expect(closeLabel(state.session, state.session?.kind ?? null, answered, phase, more)).toBe(label);
});

test('the ways out say what they mean', () => {
  // A fixed local noon. The deadlines below are local dates too, so "jutro" holds in every time
  // zone.
  const now = new Date(2025, 2, 4, 12);
  expect(assignmentExitText(null, now)).toContain('zostają — dokończysz później. Zakończ, jeśli');
  expect(assignmentExitText(new Date(2025, 2, 5, 18).toISOString(), now)).toContain('przed terminem (jutro 18:00)');
  expect(assignmentExitText(new Date(2025, 2, 3).toISOString(), now)).toContain('Termin zadania już minął.');
  expect(leaveTestText(undefined)).toBe('Wrócisz do tych samych pytań, dopóki sprawdzian trwa.');
  // Polish needs three forms: 1, 3 and 5 each take another noun, and the verb of 5 is that of 1
  // again.
  expect([1, 3, 5].map(unansweredLine)).toEqual([
    '1 pytanie zostało bez odpowiedzi.',
    '3 pytania zostały bez odpowiedzi.',
    '5 pytań zostało bez odpowiedzi.',
  ]);
});
