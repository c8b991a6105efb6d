/*
 * Checks under which key a write goes out again, and what its sender reports once a reply is lost.
 * Fake writes record the keys they are given and fail with chosen statuses, while a fake find
 * plays what the service holds. Senders share one module-wide count of successes, so the tests
 * compare keys with each other and not with fixed values.
 */
import { expect, test, vi } from 'vitest';
import { createKeyedSender, orFound } from './kept-key';
import { ApiError } from './problems';

test.each([
  ['no reply', new ApiError('', 0), 1],
  ['a broken server', new ApiError('', 502), 1],
  ['a refusal', new ApiError('', 409), 2],
  ['success', null, 2],
])('after %s the same content goes out with the same key only while it may be stored', async (_, failure, keys) => {
  const send = createKeyedSender();
  const write = vi.fn(async (key: string) => {
    if (failure) throw failure;
    return key;
  });
  // Counts distinct keys, not calls: after a lost reply the sender calls write a second time by
  // itself, under the same key.
  const sent = () => new Set(write.mock.calls.map(([key]) => key)).size;
  for (const note of ['a', 'a']) await send({ note }, write).catch(() => {});
  expect(sent()).toBe(keys);
  await send({ note: 'b' }, write).catch(() => {});
  expect(sent()).toBe(keys + 1);
});

// The success of revert raises the shared count, so mark no longer finds the number it noted at
// its failure and drops its key. Four calls then carry two keys.
test('what another write may have undone meanwhile goes out as a new write', async () => {
  const [mark, revert] = [createKeyedSender(), createKeyedSender()];
  const keys: string[] = [];
  const write = async (key: string) => {
    keys.push(key);
    throw new ApiError('', 0);
  };
  await mark('lesson', write).catch(() => {});
  await revert('lesson', async () => {});
  await mark('lesson', write).catch(() => {});
  expect(new Set(keys).size).toBe(2);
});

const lost = new ApiError('', 0);

/** Writes that get these replies in turn, and a service that holds what `held` says. */
function sending(replies: (ApiError | null)[], held: string | null | ApiError = null) {
  const keys: string[] = [];
  const write = async (key: string) => {
    keys.push(key);
    // Once the list is used up, shift gives undefined and the write succeeds, just as with null.
    const reply = replies.shift();
    if (reply) throw reply;
    return 'replied';
  };
  const find = vi.fn(async () => {
    if (held instanceof ApiError) throw held;
    return held;
  });
  return { keys, write, find };
}

// Columns: replies in turn, what find returns, the outcome, the number of calls to write. In the
// last row find would return something, so the rejection shows that it was not asked.
test.each([
  ['a connection that broke', [lost, null], null, 'replied', 2],
  ['one that broke twice, with the write stored', [lost, lost], 'found', 'found', 2],
  ['one that broke twice, with nothing stored', [lost, lost], null, lost, 2],
  ['one that broke, then a refusal of what is stored', [lost, new ApiError('', 409)], 'found', 'found', 2],
  ['a broken server that had stored it', [new ApiError('', 502)], 'found', 'found', 1],
  ['a refusal since a colleague was faster with the same', [new ApiError('', 409)], 'found', 'found', 1],
  ['any other refusal, which needs no look', [new ApiError('', 400)], 'found', new ApiError('', 400), 1],
])('%s', async (_, replies, held, outcome, tries) => {
  // A copy, because sending takes the replies out of the array it is given.
  const { keys, write, find } = sending([...replies], held);
  const sent = createKeyedSender()('a', write, find);
  if (outcome instanceof ApiError) await expect(sent).rejects.toMatchObject({ status: outcome.status });
  else expect(await sent).toBe(outcome);
  expect([keys.length, new Set(keys).size]).toEqual([tries, 1]);
});

// Unlike the keyed sender, orFound does not look after a 409: the refusal stands although find has
// a result.
test.each([
  ['a reply that was lost', lost, 'found', 'found'],
  ['one of what was never stored', lost, null, lost],
  ['a refusal', new ApiError('', 409), 'found', new ApiError('', 409)],
])('what is saved at a tap: %s', async (_, failure, held, outcome) => {
  const saved = orFound<string>(Promise.reject(failure), async () => held);
  if (outcome instanceof ApiError) await expect(saved).rejects.toMatchObject({ status: outcome.status });
  else expect(await saved).toBe(outcome);
});

test('a write that timed out is not sent again by itself', async () => {
  vi.useFakeTimers();
  const { keys, write } = sending([null]);
  const sent = createKeyedSender()('a', async (key) => {
    // Date is faked too, so the try seems to take 20 seconds, beyond the 5 within which a lost
    // write is repeated.
    await new Promise((resolve) => setTimeout(resolve, 20_000));
    await write(key);
    throw lost;
  });
  // Not awaited, so that the next line handles the rejection before it happens.
  void vi.runAllTimersAsync();
  await expect(sent).rejects.toBe(lost);
  expect(keys).toHaveLength(1);
  vi.useRealTimers();
});

test('changed content waits until it is known what became of the write before', async () => {
  const send = createKeyedSender();
  const { write, find, keys } = sending([lost, lost], lost);
  await expect(send('16:00', write, find)).rejects.toBe(lost);
  // Here the rejection comes from find, which runs before any write: the number of keys stays at
  // two and the doubt about 16:00 remains.
  await expect(send('17:00', write, find)).rejects.toBe(lost);
  expect(keys).toHaveLength(2);
  find.mockResolvedValueOnce('found');
  await expect(send('17:00', write, find)).rejects.toMatchObject({ content: '16:00', result: 'found', failure: lost });
  // The doubt was settled by the throw before, so 17:00 now goes out under a key of its own.
  expect(await send('17:00', write, find)).toBe('replied');
  expect(new Set(keys).size).toBe(2);
});
