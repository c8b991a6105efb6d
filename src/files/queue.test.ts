import { beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { createStore } from '#/api/store';
import { sizeOf } from '#/platform/files/local-files';
import { classifyUploadError } from './failures';
import type { PickedFile } from './picked-file';
import { prepareImage } from './prepare-image';
import { createUploadQueue, type UploadOptions } from './queue';
import { newQueuedFile, type QueuedFile } from './upload';

vi.mock('./prepare-image');
vi.mock('#/platform/files/local-files');

type Sent = QueuedFile & { attachmentId?: string };
type Call = UploadOptions & { file: Sent; reply: (reply: unknown) => void; fail: (failure: unknown) => void };

const picked = (localId: string): PickedFile => ({
  localId,
  uri: `file:///${localId}.heic`,
  name: `${localId}.heic`,
  mimeType: 'image/heic',
  size: 20,
  kind: 'IMAGE',
});

/** A queue whose uploads wait for what the test lets happen. */
function setUp() {
  const files = createStore<readonly Sent[]>([]);
  const calls: Call[] = [];
  const queue = createUploadQueue<Sent, { id: string }, string>({
    files,
    check: ({ size }, others) => (size > 10 ? `${size} B beside ${others.length}` : null),
    send: (file, options) =>
      new Promise((resolve, reject) => {
        calls.push({ ...options, file, reply: (reply) => resolve(reply as { id: string }), fail: reject });
      }),
    sent: ({ id }) => ({ attachmentId: id }),
    failed: (failure) => classifyUploadError(failure, 'IMAGE'),
  });
  const add = (id: string) => {
    files.set((all) => [...all, newQueuedFile(picked(id))]);
    return queue.take(picked(id));
  };
  const states = () => files.get().map(({ localId, status, progress }) => `${localId} ${status} ${progress}`);
  return { files, calls, queue, add, states };
}

const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  vi.mocked(sizeOf).mockResolvedValue(9);
  vi.mocked(prepareImage).mockImplementation(async (file) => ({ ...file, name: `${file.localId}.jpg`, size: 9 }));
});

test('a file is prepared, sent and known by its id; progress moves in whole percents', async () => {
  const { files, calls, add, states } = setUp();
  const seen: string[] = [];
  files.subscribe(() => seen.push(...states()));
  expect(await add('a')).toBeNull();
  expect(calls[0]?.file).toMatchObject({ name: 'a.jpg', size: 9 });
  for (const fraction of [0.004, 0.011, 0.019, 0.02]) calls[0]?.onProgress({ fraction, loaded: 0, total: 0 });
  calls[0]?.reply({ id: 'f1' });
  await settled();
  expect(seen).toEqual([
    'a preparing 0',
    'a preparing 0',
    'a uploading 0',
    'a uploading 0.011',
    'a uploading 0.02',
    'a done 1',
  ]);
  expect(files.get()[0]?.attachmentId).toBe('f1');
});

test('a file that is refused once prepared leaves the list', async () => {
  const { calls, add, states } = setUp();
  await add('a');
  // A picture that can't be made smaller is judged as it was picked.
  vi.mocked(prepareImage).mockRejectedValueOnce(new Error('no such codec'));
  expect(await add('b')).toBe('20 B beside 1');
  expect([states(), calls.length]).toEqual([['a uploading 0'], 1]);
});

test.each([
  ['a lost connection', (call: Call) => call.fail(new TypeError('gone')), 'Brak połączenia. Spróbuj ponownie.'],
  ['a full school', (call: Call) => call.fail(new ApiError('', 402)), 'Szkoła wykorzystała miejsce na dane.'],
  [
    'a reply that names no file',
    (call: Call) => call.reply({ id: '' }),
    'Nie udało się wysłać pliku. Spróbuj ponownie.',
  ],
])('after %s a file can be tried again, with the same key', async (_, happens, message) => {
  const { files, calls, queue, add, states } = setUp();
  await add('a');
  happens(calls[0]!);
  await settled();
  expect(files.get()[0]).toMatchObject({ status: 'error', failure: { message, retryable: true } });

  void queue.retry('a');
  // It is on its way: a second press adds nothing.
  void queue.retry('a');
  calls[1]?.reply({ id: 'f1' });
  await settled();
  expect(states()).toEqual(['a done 1']);
  expect(files.get()[0]?.failure).toBeUndefined();
  expect(new Set(calls.map(({ idempotencyKey }) => idempotencyKey)).size).toBe(1);
  expect(calls).toHaveLength(2);
});

test('a file that has gone from the device is not tried again', async () => {
  const { files, calls, add } = setUp();
  await add('a');
  vi.mocked(sizeOf).mockResolvedValue(0);
  calls[0]?.fail(new TypeError('gone'));
  await settled();
  expect(files.get()[0]?.failure).toMatchObject({ message: 'Nie udało się wysłać pliku.', retryable: false });
});

test('what a removed or replaced upload still says changes nothing', async () => {
  const { calls, queue, add, states } = setUp();
  await add('a');
  await add('b');
  queue.remove('a');
  void queue.upload('b');
  const [removed, replaced, running] = calls;
  expect([removed, replaced, running].map((call) => call?.signal.aborted)).toEqual([true, true, false]);
  removed?.reply({ id: 'late' });
  replaced?.onProgress({ fraction: 0.9, loaded: 0, total: 0 });
  replaced?.fail(new Error('cancelled'));
  await settled();
  expect(states()).toEqual(['b uploading 0']);
});

test('a file removed while it is prepared is not sent', async () => {
  const { calls, queue, add } = setUp();
  const taken = add('a');
  queue.remove('a');
  expect(await taken).toBeNull();
  expect(calls).toEqual([]);
});
