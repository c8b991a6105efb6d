import { expect, test } from 'vitest';
import { awaitsMark, statusLabel, studentLabel, tileState, tileStateLabel } from './state';
import type { ScheduledLesson } from './types';

const now = new Date('2027-03-01T12:00:00Z');
const lesson = (fields: Partial<ScheduledLesson>): ScheduledLesson => ({
  id: 'l',
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: '2027-03-01T13:00:00Z',
  endsAt: '2027-03-01T14:00:00Z',
  instructorId: 't',
  ...fields,
});
const over = { startsAt: '2027-03-01T10:00:00Z', endsAt: '2027-03-01T11:59:00Z' };
const pendingProposal = { id: 'p', awaitingSide: 'SCHOOL', openChoice: false } as const;

test.each<[string, Partial<ScheduledLesson>]>([
  ['awaiting', { awaiting: true, status: 'CANCELLED' }],
  ['cancelled', { phase: 'CANCELLED' }],
  ['review', { phase: 'TO_MARK', moved: true }],
  ['proposal', { phase: 'AWAITING_STUDENT' }],
  ['moved', { phase: 'IN_PROGRESS', moved: true }],
  ['planned', { phase: 'PLANNED', ...over }],
  ['absent', { status: 'NO_SHOW' }],
  ['done', { status: 'COMPLETED', pendingProposal }],
  ['proposal', { pendingProposal, ...over }],
  ['review', { moved: true, ...over }],
  ['planned', { phase: 'SOMETHING_NEW' as ScheduledLesson['phase'], ...over }],
  ['moved', { moved: true }],
  ['planned', {}],
])('a tile is %s for %j', (state, fields) => {
  expect(tileState(lesson(fields), now)).toBe(state);
});

test.each<[boolean, Partial<ScheduledLesson>]>([
  [true, over],
  [true, { phase: 'TO_MARK' }],
  [false, { phase: 'IN_PROGRESS', ...over }],
  [false, { awaiting: true, ...over }],
  [false, { status: 'COMPLETED', ...over }],
  [false, {}],
])('waits for its mark: %s for %j', (waits, fields) => {
  expect(awaitsMark(lesson(fields), now)).toBe(waits);
});

test('labels name whose turn it is and what a cancellation cost', () => {
  expect(tileStateLabel('proposal', lesson({ pendingProposal }))).toBe('czeka na Ciebie');
  expect(tileStateLabel('proposal', lesson({ pendingProposal }), 'student')).toBe(
    'zmiana terminu czeka na nauczyciela',
  );
  expect(tileStateLabel('proposal', lesson({}))).toBe('czeka');
  expect(statusLabel({ status: 'CANCELLED', outcome: 'CANCELLED_BILLABLE' })).toBe('odwołana — płatna');
  expect(statusLabel({ status: 'CANCELLED' })).toBe('odwołana');
  expect(statusLabel({ status: 'ON_HOLD' as ScheduledLesson['status'] })).toBe('ON_HOLD');
});

const nameOf = (id: string | null | undefined) => (id === 'zofia' ? 'Zofia Lipka' : undefined);
test('a lesson is called by its student, else by its kind', () => {
  const labels = ['zofia', 'unknown', null].map((studentId) => studentLabel({ studentId }, nameOf));
  expect(labels).toEqual(['Zofia Lipka', 'Uczeń', 'Zajęcia grupowe']);
});
