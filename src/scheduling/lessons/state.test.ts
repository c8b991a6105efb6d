import { expect, test } from 'vitest';
import {
  awaitsMark,
  dayCardChip,
  lessonStatusChip,
  statusLabel,
  studentLabel,
  tileState,
  tileStateLabel,
} from './state';
import type { ScheduledLesson } from './types';

const now = new Date(2027, 2, 1, 12);
const inMinutes = (minutes: number) => new Date(now.getTime() + minutes * 60_000).toISOString();
const lesson = (fields: Partial<ScheduledLesson>): ScheduledLesson => ({
  id: 'l',
  version: 1,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: inMinutes(60),
  endsAt: inMinutes(120),
  instructorId: 't',
  ...fields,
});
const over = { startsAt: inMinutes(-120), endsAt: inMinutes(-1) };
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

const startingIn = (minutes: number, fields: Partial<ScheduledLesson> = {}) =>
  lesson({ phase: 'PLANNED', startsAt: inMinutes(minutes), endsAt: inMinutes(minutes + 60), ...fields });

test.each<[string | undefined, ScheduledLesson]>([
  ['za 0 min', startingIn(1 / 3)],
  ['za 59 min', startingIn(59)],
  ['za 1 h', startingIn(59 + 2 / 3)],
  ['za 1 h', startingIn(89)],
  ['za 2 h', startingIn(90)],
  ['trwa', startingIn(0)],
  ['trwa', startingIn(-60)],
  [undefined, startingIn(-61)],
  ['trwa', startingIn(30, { phase: 'IN_PROGRESS' })],
  [undefined, startingIn(-90, { phase: 'TO_MARK' })],
  ['przełożona', startingIn(30, { moved: true, previousStartsAt: inMinutes(0) })],
  ['odwołana — płatna', startingIn(30, { phase: null, status: 'CANCELLED', outcome: 'CANCELLED_BILLABLE' })],
  ['prośba o termin', startingIn(30, { awaiting: true })],
])('the day plan says %s', (label, given) => {
  expect(dayCardChip(given, now)?.label).toBe(label);
});

test('elsewhere a moved lesson names its old term', () => {
  const moved = startingIn(30, { moved: true, previousStartsAt: inMinutes(0) });
  expect(lessonStatusChip(moved, 'staff', now)).toEqual({
    state: 'moved',
    label: 'przeniesiona z pon 1 mar 12:00',
    tone: 'warn',
  });
});
