import { expect, test } from 'vitest';
import type { LessonCapabilities, ScheduledLesson } from '#/scheduling/lessons/types';
import {
  capabilitiesOf,
  footerActions,
  hasNewTerm,
  hasNewTopic,
  moreActions,
  NO_CHOICES,
  type LessonView,
} from './rules';

const now = new Date('2025-03-05T12:00:00Z');
const at = (minutes: number) => new Date(now.getTime() + minutes * 60_000).toISOString();

const lesson = (fields: Partial<ScheduledLesson> = {}): ScheduledLesson => ({
  id: 'l1',
  version: 3,
  status: 'PLANNED',
  lifecycle: 'SCHEDULED',
  startsAt: at(60),
  endsAt: at(120),
  instructorId: 't1',
  studentId: 's1',
  ...fields,
});
const group = { studentId: null, groupId: 'g1' };
const running = { startsAt: at(-30), endsAt: at(30) };
const over = { startsAt: at(-120), endsAt: at(-60) };
const proposal = { id: 'p1', awaitingSide: 'SCHOOL', openChoice: false } as const;
const countered = { ...proposal, awaitingSide: 'STUDENT' } as const;

const offers = (one: ScheduledLesson, view: LessonView = 'main') => {
  const can = capabilitiesOf(one, now);
  const offer = { lesson: one, can, now, canPlan: true };
  const { usual, final } = moreActions(offer);
  return { room: can.join, footer: footerActions(view, offer), more: [...usual, ...final] };
};

test.each<[string, Partial<ScheduledLesson>, boolean, string, string]>([
  ['a request', { awaiting: true, pendingProposal: proposal }, false, 'reject accept', 'planNext'],
  ['a request that the student decides', { awaiting: true, pendingProposal: countered }, false, '', 'planNext'],
  ['a request nobody can answer', { awaiting: true }, false, '', 'planNext'],
  ['to come', {}, true, 'move message more', 'ask planNext cancelling'],
  ['to come, with a proposal', { pendingProposal: proposal }, true, 'move message more', 'planNext cancelling'],
  ['running', running, true, 'move message more', 'done absent planNext cancelling'],
  ['to mark', over, true, 'absent done', 'planNext cancelling'],
  ['a group to come', group, true, 'move more', 'cancelling'],
  ['a running group', { ...group, ...running }, true, 'move more', 'attendance cancelling'],
  ['a group to mark', { ...group, ...over }, true, 'more attendance', 'attendance cancelling'],
  ['held', { ...over, status: 'COMPLETED' }, false, 'undoMark message more', 'planNext'],
  ['missed', { ...over, status: 'NO_SHOW' }, false, 'undoMark message more', 'planNext'],
  ['a held group, with nothing more to do', { ...group, ...over, status: 'COMPLETED' }, false, 'undoMark', ''],
  ['cancelled', { status: 'CANCELLED' }, false, 'restore message more', 'planNext'],
])('a lesson that is %s offers what its state allows', (_, fields, room, footer, more) => {
  const offered = offers(lesson(fields));
  expect({ ...offered, footer: offered.footer.join(' '), more: offered.more.join(' ') }).toEqual({
    room,
    footer,
    more,
  });
});

test('what the service allows rules, but only a planned lesson has a room and can be moved or cancelled', () => {
  const all: LessonCapabilities = {
    mark: false,
    recordAttendance: false,
    move: true,
    cancel: true,
    revert: true,
    askStudent: false,
    delete: true,
    join: true,
  };
  expect(offers(lesson({ can: { ...all, move: false, join: false } }))).toEqual({
    room: false,
    footer: ['message', 'more'],
    more: ['planNext', 'cancelling', 'remove'],
  });
  expect(offers(lesson({ can: all, status: 'CANCELLED' }))).toEqual({
    room: false,
    footer: ['restore', 'message', 'more'],
    more: ['planNext', 'remove'],
  });
});

test('the other views have their own way back', () => {
  expect(offers(lesson(), 'more').footer).toEqual(['back']);
  expect(offers(lesson(), 'cancel').footer).toEqual(['keep', 'cancel']);
});

test.each([
  ['only opened', 'Ułamki', false],
  ['with a space more', ' Ułamki ', false],
  ['emptied', '', true],
])('a topic %s: new is %3$s', (_, topic, isNew) => {
  expect(hasNewTopic({ ...NO_CHOICES, cancelNote: '', topic }, lesson({ topic: 'Ułamki' }))).toBe(isNew);
});

test.each([
  ['chosen', true, proposal, true],
  ['chosen and left', false, proposal, false],
  ['for a proposal that is gone', true, null, false],
])('a term %s: new is %4$s', (_, isCountering, pendingProposal, isNew) => {
  const drafts = {
    ...NO_CHOICES,
    cancelNote: '',
    topic: null,
    isCountering,
    term: { startsAt: at(0), endsAt: at(60) },
  };
  expect(hasNewTerm(drafts, lesson({ pendingProposal }))).toBe(isNew);
});
