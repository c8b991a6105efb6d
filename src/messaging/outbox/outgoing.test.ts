/*
 * Pins down the pure rules of the outbox: what a message looks like after storing and reading
 * back, when it counts as too old, what changes its signature, and how the thread shows it. Two
 * builders supply complete files and messages, and each test overrides just the fields that its
 * rule depends on. Time is passed in as a number, so no test needs a clock, disk or server.
 */
import { expect, test } from 'vitest';
import { message } from '../message-for-tests';
import type { MessageAttachment } from '../messages/types';
import { outboxFileSegments, outboxSignature, parseOutbox, serializeOutbox } from './document';
import {
  EXPIRED_FAILURE,
  OUTBOX_MAX_AGE_MS,
  RESTORED_FAILURE,
  mergeOutgoing,
  outgoingProgress,
  outgoingToMessage,
  tempIdOf,
  type OutgoingAttachment,
  type OutgoingMessage,
} from './outgoing';

const owner = { uid: 'zofia', tid: 'sowa' };
const SENT_AT = '2027-03-01T12:00:00.000Z';
/**
 * The same instant as `SENT_AT`, so `now + age` makes a message exactly `age` ms old.
 */
const now = Date.parse(SENT_AT);

const file = (localId: string, fields: Partial<OutgoingAttachment> = {}): OutgoingAttachment => ({
  localId,
  uri: `file:///cache/${localId}`,
  name: `${localId}.jpg`,
  mimeType: 'image/jpeg',
  size: 100,
  kind: 'IMAGE',
  uploadKey: `up-${localId}`,
  progress: 0,
  ...fields,
});
const item = (tempId: string, fields: Partial<OutgoingMessage> = {}): OutgoingMessage => ({
  tempId,
  conversationId: 'c',
  body: 'Hej',
  sessionId: null,
  sentAt: SENT_AT,
  messageKey: `key-${tempId}`,
  attachments: [],
  status: 'sending',
  ...fields,
});
/**
 * Name and size differ from those the `file` builder gives, so a test can tell which of the two
 * was used.
 */
const onServer = { id: 's1', kind: 'IMAGE', fileName: 'zdjecie.jpg', sizeBytes: 90 } as MessageAttachment;

test('what is stored comes back to its owner alone, waiting to be sent again', () => {
  const items = [
    item('tmp-1', { attachments: [file('a', { progress: 0.4 }), file('b', { attachment: onServer })] }),
    item('tmp-2', { serverId: 'sent' }),
  ];
  // `tmp-2` has a `serverId`, so it isn't stored and `others` stays empty.
  const text = serializeOutbox(items, owner);
  const [restored, ...others] = parseOutbox(text, now, owner);
  expect(others).toEqual([]);
  // The two `{}` check just the number of files, since progress doesn't come back as it was: 0.4
  // of an unfinished upload becomes 0, and a file with a service record becomes 1.
  expect(restored).toMatchObject({ ...items[0], status: 'failed', failure: RESTORED_FAILURE, attachments: [{}, {}] });
  expect(restored!.attachments.map(({ progress }) => progress)).toEqual([0, 1]);
  expect(parseOutbox(text, now, { ...owner, tid: 'pogaduchy' })).toEqual([]);
  expect(serializeOutbox(items.slice(1), owner)).toBeNull();
});

// The limit itself is still in time; one millisecond more expires. A date that can't be parsed
// gives NaN, which no comparison would find too old, so it has to expire explicitly.
test.each([
  [SENT_AT, OUTBOX_MAX_AGE_MS, RESTORED_FAILURE],
  [SENT_AT, OUTBOX_MAX_AGE_MS + 1, EXPIRED_FAILURE],
  ['wczoraj', 0, EXPIRED_FAILURE],
])('a message of %s that is read %i ms later', (sentAt, age, failure) => {
  const text = serializeOutbox([item('tmp-1', { sentAt })], owner);
  expect(parseOutbox(text, now + age, owner)[0]!.failure).toBe(failure);
});

test('what cannot be read is left out, one by one', () => {
  const document = JSON.parse(serializeOutbox([item('tmp-1'), item('tmp-2', { attachments: [file('a')] })], owner)!);
  const read = (value: unknown) => parseOutbox(JSON.stringify(value), now, owner).map(({ tempId }) => tempId);
  // One file without its upload key costs the whole message, not just that file.
  delete document.items[1].attachments[0].uploadKey;
  expect(read({ ...document, items: [null, 'x', { tempId: 7 }, ...document.items] })).toEqual(['tmp-1']);
  expect(read({ ...document, v: 2 })).toEqual([]);
  for (const text of [null, '', '{"v":1', 'null', '[]']) expect(parseOutbox(text, now, owner)).toEqual([]);
});

test('only what a restart would need is a reason to write', () => {
  const before = outboxSignature([item('tmp-1', { attachments: [file('a')] })]);
  const signed = (fields: Partial<OutgoingAttachment>) =>
    outboxSignature([item('tmp-1', { attachments: [file('a', fields)] })]);
  // Progress changes many times during an upload and is reset on reading, so it must not cause a
  // write.
  expect(signed({ progress: 0.5 })).toBe(before);
  expect(signed({ attachment: onServer })).not.toBe(before);
  expect(outboxSignature([item('tmp-1', { serverId: 's' })])).toBe(outboxSignature([]));
});

test('a file finds its place whatever it is called', () => {
  // The leading dots go and slashes become underscores, so the name stays one segment inside the
  // message's folder.
  expect(outboxFileSegments('tmp-1', { localId: 'a', name: '../../x/y.jpg' })).toEqual([
    'outbox',
    'tmp-1',
    'a-_.._x_y.jpg',
  ]);
});

test('the thread shows what is on its way after all that has arrived, and nothing twice', () => {
  const server = [message('m1'), message('m2')];
  // `toBe` asks for the very same array, not an equal copy, when nothing is waiting.
  expect(mergeOutgoing(server, [])).toBe(server);
  expect(mergeOutgoing(server, [item('tmp-1', { serverId: 'm2' })])).toBe(server);
  const later = item('tmp-2', { sentAt: '2027-03-01T12:00:01.000Z', status: 'failed' });
  // `m3` isn't in the thread yet, so `tmp-1` still shows although it was sent. It is passed last
  // but was written a second earlier, so it comes first.
  const ids = mergeOutgoing(server, [later, item('tmp-1', { serverId: 'm3' })]).map(({ id }) => id);
  expect(ids).toEqual(['m1', 'm2', 'tmp-1', 'failed-tmp-2']);
  expect(ids.map(tempIdOf)).toEqual(['m1', 'm2', 'tmp-1', 'tmp-2']);
});

test('a file shows as the server knows it, or as the phone does until then', () => {
  const { attachments } = outgoingToMessage(
    item('tmp-1', { attachments: [file('a'), file('b', { attachment: onServer })] }),
  );
  // The preview stays the device's own even after the upload, while name and size come from the
  // service's record.
  expect(attachments).toMatchObject([
    { id: 'local-a', fileName: 'a.jpg', width: null, localUri: 'file:///cache/a' },
    { id: 's1', fileName: 'zdjecie.jpg', sizeBytes: 90, localUri: 'file:///cache/b' },
  ]);
});

// First row: (300 × 0.5 + 100 × 1) / 400 = 0.625. Second: size 0 weighs 1 and progress 7 is capped
// at 1, so (1 + 0) / 2 = 0.5. The last two have nothing to wait for: all files are up, or the
// message has failed.
test.each<[Partial<OutgoingMessage>, number | null]>([
  [{ attachments: [file('a', { size: 300, progress: 0.5 }), file('b', { attachment: onServer })] }, 0.625],
  [{ attachments: [file('a', { size: 0, progress: 7 }), file('b', { size: 1 })] }, 0.5],
  [{ attachments: [file('b', { attachment: onServer })] }, null],
  [{ attachments: [file('a')], status: 'failed' }, null],
])('files count by their size: %#', (fields, progress) => {
  expect(outgoingProgress(item('tmp-1', fields))).toBe(progress);
});
