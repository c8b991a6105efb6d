import { expect, test } from 'vitest';
import { heroAction, lessonActions, type ProposalState } from './actions';

const now = new Date('2027-03-04T10:00:00Z');
const minutes = (from: number) => new Date(now.getTime() + from * 60_000).toISOString();
const lesson = (start: number, fields = {}) => ({
  id: 'l',
  status: 'PLANNED' as const,
  instructorId: 't',
  startsAt: minutes(start),
  endsAt: minutes(start + 60),
  ...fields,
});

// minutes to the start, the proposal's state, what can be done (the main action marked), the card's button
test.each<[number, ProposalState, string, string | null, object?]>([
  [30, 'none', '*enter reschedule message details cancel', null],
  [120, 'open', '*pickNewTime message details cancel', 'pickNewTime'],
  [120, 'student', '*viewProposal message details cancel', null],
  [120, 'teacher', 'withdrawProposal message details cancel', null],
  [5, 'open', '*enter pickNewTime message details cancel', 'enter'],
  [-30, 'none', '*enter message details', 'enter'],
  [-160, 'none', '*enter message details', null],
  [-181, 'none', 'message details', null],
  [120, 'none', 'message details', null, { status: 'COMPLETED' }],
  [120, 'none', 'reschedule details cancel', null, { instructorId: '' }],
  [30, 'teacher', 'withdrawProposal message', null, { awaiting: true }],
  [30, 'student', '*viewProposal message', null, { awaiting: true }],
  [30, 'none', 'message', null, { awaiting: true }],
  [120, 'none', 'message details cancel', null, { groupId: 'g' }],
  [120, 'none', 'reschedule message details', null, { can: { cancel: false } }],
])('%i min before, with a proposal "%s": %s', (start, proposal, offered, button, fields = {}) => {
  const one = lesson(start, fields);
  const actions = lessonActions(one, now, proposal).map(({ kind, primary }) => (primary ? `*${kind}` : kind));
  expect(actions.join(' ')).toBe(offered);
  expect(heroAction(one, now, proposal)).toBe(button);
});
