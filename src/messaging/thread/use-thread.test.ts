import { expect, test } from 'vitest';
import { message } from '../message-for-tests';
import { buildThreadRows } from './use-thread';

const at = (minute: number, day = 1) => new Date(2027, 2, day, 23, minute).toISOString();

test('messages are grouped by person, day and channel', () => {
  const rows = buildThreadRows(
    [
      message('a', { senderId: 'ola', sentAt: at(1) }),
      message('b', { senderId: 'ola', sentAt: at(2) }),
      message('c', { senderId: 'ola', sentAt: at(3), viaConversationId: 'channel' }),
      message('d', { senderId: 'i', sentAt: at(4) }),
      message('tmp-e', { senderId: 'me', sentAt: at(5) }),
      message('f', { senderId: 'ola', sentAt: at(6) }),
      message('g', { senderId: 'ola', sentAt: at(7, 2) }),
    ],
    'i',
    true,
  );
  const marks = rows.map(({ message: { id }, ...is }) =>
    [id, is.mine && 'mine', is.dayStart && 'day', is.groupStart && 'group', is.senderHeader && 'name']
      .filter(Boolean)
      .join(' '),
  );
  expect(marks).toEqual([
    'a day group name',
    'b',
    'c group name',
    'd mine group',
    'tmp-e mine',
    'f group name',
    'g day group name',
  ]);
});
