import { expect, test } from 'vitest';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import {
  collidingLessons,
  defaultDecision,
  emptyForm,
  isOpen,
  periodsOf,
  unstoredPeriods,
  withFirstDay,
  withLastDay,
} from './rules';

const day = (date: number, hour = 0) => new Date(2027, 2, date, hour);
const iso = (date: number, hour = 0) => day(date, hour).toISOString();
const days = { from: day(8), to: day(10) };

test.each([
  ['an earlier first day', withFirstDay(days, day(6, 15)), { from: day(6), to: day(10) }],
  ['a first day after the last', withFirstDay(days, day(12)), { from: day(12), to: day(12) }],
  ['a first day too long before the last', withFirstDay(days, day(-60)), { from: day(-60), to: day(-1) }],
  ['a last day before the first', withLastDay(days, day(2)), { from: day(8), to: day(8) }],
  // Summer time begins in between.
  ['a last day too far away', withLastDay(days, day(120)), { from: day(8), to: day(67) }],
])('%s', (_, changed, expected) => {
  expect(changed).toEqual(expected);
});

test('hours off that are stored already are not stored again, unless for another reason', () => {
  const form = { ...emptyForm(day(1)), ...days, isWholeDays: false };
  const periods = periodsOf(form);
  expect(periods).toHaveLength(3);
  // The service may write the same moment in another way.
  const stored = [{ kind: form.kind, startsAt: iso(9, 9).replace('.000', ''), endsAt: iso(9, 17).replace('.000', '') }];
  expect(unstoredPeriods(periods, stored).map(({ startsAt }) => startsAt)).toEqual([iso(8, 9), iso(10, 9)]);
  expect(unstoredPeriods(periodsOf({ ...form, kind: 'SICK' }), stored)).toHaveLength(3);
});

const lesson = (id: string, date: number, hour: number, fields: Partial<ScheduledLesson> = {}) =>
  ({ id, status: 'PLANNED', startsAt: iso(date, hour), endsAt: iso(date, hour + 1), ...fields }) as ScheduledLesson;

test('lessons inside the time off are listed once, in order, requests left out', () => {
  const lessons = [
    lesson('late', 9, 16),
    lesson('long', 8, 12, { endsAt: iso(9, 10) }),
    lesson('evening', 8, 20),
    lesson('request', 8, 10, { awaiting: true }),
    lesson('held', 8, 11, { status: 'COMPLETED' }),
  ];
  const periods = periodsOf({ ...emptyForm(day(1)), ...days, isWholeDays: false });
  expect(collidingLessons(lessons, periods).map(({ id }) => id)).toEqual(['long', 'late']);
});

test.each([
  ['a student’s lesson ahead', lesson('a', 8, 12, { studentId: 's' }), 'student'],
  ['a student’s lesson that runs', lesson('a', 7, 11, { studentId: 's' }), 'self'],
  ['a group’s lesson', lesson('a', 8, 12, { groupId: 'g' }), 'self'],
])('%s goes at first to: %s', (_, one, decision) => {
  expect(defaultDecision(one, day(7, 12))).toBe(decision);
});

test('a student who was asked to choose is not asked again', () => {
  const asked = { id: 'p', awaitingSide: 'STUDENT', openChoice: true } as const;
  expect(isOpen(lesson('a', 8, 12), 'student')).toBe(true);
  expect(isOpen(lesson('a', 8, 12, { pendingProposal: asked }), 'student')).toBe(false);
  expect(isOpen(lesson('a', 8, 12, { pendingProposal: asked }), 'cancel')).toBe(true);
  expect(isOpen(lesson('a', 8, 12), 'self')).toBe(false);
});
