/*
 * Runs `uploadFile` against a mocked platform, so no file is staged and nothing is sent for real.
 * `answer` queues one reply for each expected send, and the tests then look at what was sent, what
 * the trace holds and whether the staged copy was discarded. The trace is not emptied between
 * tests.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { sendFile, stageForUpload } from '#/platform/upload';
import { configureApi } from './client';
import { getApiTrace } from './requests/trace';
import { uploadFile } from './upload';

vi.mock('#/platform/upload');

const discard = vi.fn();
const send = vi.mocked(sendFile);
const answer = (status: number, body = '') => send.mockResolvedValueOnce({ status, body });
const file = { uri: 'file:///photo.tmp', name: 'Zadanie 1/2.jpg', mimeType: 'image/jpeg' };
const refresh = vi.fn<(stale?: string | null) => Promise<string | null>>();

beforeEach(() => {
  // The reset also drops implementations and unused queued replies, so staging and `refresh` have
  // to be set up again after it.
  vi.resetAllMocks();
  vi.mocked(stageForUpload).mockImplementation(async (staged) => ({ ...staged, discard }));
  refresh.mockResolvedValue('new');
  configureApi({ token: () => 'old', baseUrl: () => 'https://api.test', tenantSub: () => 'lingua', refresh });
});

test('an expired token is renewed, and the same file goes out again with the same key', async () => {
  answer(401);
  answer(201, '{"id":"f1"}');
  expect(await uploadFile({ path: '/submissions/attachments', file })).toEqual({ id: 'f1' });
  // The token that was refused is handed over, so that the refresh knows which one is stale.
  expect(refresh.mock.calls).toEqual([['old']]);
  expect(send).toHaveBeenCalledTimes(2);
  const [[staged, first], [again, second]] = [send.mock.calls[0]!, send.mock.calls[1]!];
  expect(staged).toMatchObject({ name: 'Zadanie 1_2.jpg' });
  // The very same object: staging happens once, outside the retry.
  expect(again).toBe(staged);
  expect(first).toMatchObject({
    url: 'https://api.test/api/v1/submissions/attachments',
    method: 'POST',
    fieldName: 'file',
  });
  // Only the token differs. An equal idempotency key lets the server recognise the second send as
  // the same upload.
  expect(second.headers).toEqual({ ...first.headers, Authorization: 'Bearer new' });
  expect(second.headers).toMatchObject({ 'X-Pelvan-Tenant': 'lingua', 'Idempotency-Key': expect.any(String) });
  expect(getApiTrace()[0]).toMatchObject({ url: first.url, status: 201 });
  // Both sends run inside one traced call, so the 401 leaves no entry of its own. The exact length
  // holds because this test comes first.
  expect(getApiTrace()).toHaveLength(1);
  expect(discard).toHaveBeenCalledOnce();
});

test.each([
  ['a refusal', () => answer(413, '<p>'), { name: 'ApiError', status: 413, message: 'Plik jest za duży.' }, 413],
  ['a lost connection', () => send.mockRejectedValueOnce(new TypeError('gone')), { name: 'TypeError' }, 'gone'],
])('after %s nothing stays behind, and the trace has one entry', async (_, happens, failure, status) => {
  happens();
  // Earlier tests have left entries, so only the difference counts.
  const before = getApiTrace().length;
  await expect(uploadFile({ path: '/f', file, idempotencyKey: 'mine' })).rejects.toMatchObject(failure);
  expect(getApiTrace().length - before).toBe(1);
  expect(getApiTrace()[0]?.status).toBe(status);
  expect(discard).toHaveBeenCalledOnce();
});

test('progress is a share of the whole, whatever the platform reports', async () => {
  const onProgress = vi.fn();
  send.mockImplementationOnce(async (_, upload) => {
    // An unknown total of 0 gives 0 instead of a division by zero, 5 of 10 gives 0.5, and 12 of 10
    // is capped at 1.
    for (const [sent, total] of [
      [5, 0],
      [5, 10],
      [12, 10],
    ] as const)
      upload.onProgress?.(sent, total);
    return { status: 200, body: '' };
  });
  // An empty body on a success gives null, not an error.
  expect(await uploadFile({ path: '/f', file, onProgress })).toBeNull();
  expect(onProgress.mock.calls.map(([{ fraction }]) => fraction)).toEqual([0, 0.5, 1]);
});
