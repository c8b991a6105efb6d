import { expect, test } from 'vitest';
import { message } from '../message-for-tests';
import {
  applyPinOrder,
  clampPinIndex,
  mergePinsIntoMessages,
  movePin,
  nextPinIndex,
  pinsSignature,
  pinSnippet,
} from './rules';

const pinnedAt = '2027-03-01T12:00:00.000Z';
const [A, B, C] = ['A', 'B', 'C'].map((id) => message(id, { pinnedAt }));
const X = message('X', { pinnedAt, viaConversationId: 'channel' });
const ids = (messages: { id: string }[]) => messages.map(({ id }) => id).join('');

test.each([
  ['B', -1, ['B', 'A', 'C']],
  ['B', 1, ['A', 'C', 'B']],
  ['A', -1, null],
  ['C', 1, null],
  ['X', 1, null],
  ['Z', 1, null],
])('own pins change places past those of a channel: %s by %i', (id, step, order) => {
  expect(movePin([A!, X, B!, C!], id, step)).toEqual(order);
});

test('an order puts the named pins first', () => {
  expect(ids(applyPinOrder([A!, X, B!], ['B', 'A', 'Z']))).toBe('BAX');
});

test('messages follow the pins, and stay as they are when nothing changes', () => {
  const messages = [message('A'), C!, message('B', { pinnedAt: null })];
  const merged = mergePinsIntoMessages(messages, [message('A')]);
  expect(merged.map((one) => one.pinnedAt)).toEqual(['1970-01-01T00:00:00.000Z', null, null]);
  expect(pinsSignature(merged)).toBe('A');
  expect(mergePinsIntoMessages(merged, [message('A')])).toBe(merged);
  expect(pinsSignature([C!, A!, B!])).toBe('A,B,C');
  expect(pinsSignature(undefined)).toBe('');
});

test.each([
  [9, 10, 9, 0],
  [5, 3, 2, 0],
  [-1, 3, 0, 1],
  [7, 0, 0, 0],
])('index %i of %i pins shows %i, then %i', (index, count, shown, next) => {
  expect(clampPinIndex(index, count)).toBe(shown);
  expect(nextPinIndex(index, count)).toBe(next);
});

test('a pin reads as one line', () => {
  const attachments = [{ id: 'f' }] as never;
  expect(pinSnippet(message('A', { body: ' Weź\n\n  cyrkiel ' }))).toBe('Weź cyrkiel');
  expect(pinSnippet(message('A', { body: ' \n', attachments }))).toBe('Załącznik');
  expect(pinSnippet(message('A', { body: '' }))).toBe('Wiadomość');
});
