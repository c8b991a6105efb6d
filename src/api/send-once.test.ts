import { expect, test, vi } from 'vitest';
import { ApiError } from './problems';
import { createSender } from './send-once';

const lost = new ApiError('', 0);
const broken = new ApiError('', 503);
const refused = new ApiError('', 409);

/** A write that gets these replies in turn, then a yes; and the keys under which it went out. */
function sending(...replies: ApiError[]) {
  const keys: string[] = [];
  const write = async (key: string) => {
    keys.push(key);
    const reply = replies.shift();
    if (reply) throw reply;
    return 'replied';
  };
  return { keys, write, count: () => [keys.length, new Set(keys).size] };
}

const outcomeOf = (sent: Promise<unknown>) => sent.catch((failure: unknown) => failure);

test.each([
  ['a connection that broke', [lost], ['replied'], [2, 1]],
  ['one that broke twice, then a second press', [lost, lost], [lost, 'replied'], [3, 1]],
  ['a broken server, then a second press', [broken], [broken, 'replied'], [2, 1]],
  ['a refusal, then a second press', [refused], [refused, 'replied'], [2, 2]],
  ['one that broke, then a refusal', [lost, refused], [refused, 'replied'], [3, 2]],
])('%s', async (_, replies, outcomes, sent) => {
  const { write, count } = sending(...replies);
  const send = createSender();
  for (const outcome of outcomes) expect(await outcomeOf(send('a', write))).toBe(outcome);
  expect(count()).toEqual(sent);
});

test('what another write may have undone meanwhile goes out as a new write', async () => {
  const { write, count } = sending(broken);
  const [mark, revert] = [createSender(), createSender()];
  await outcomeOf(mark('lesson', write));
  await revert('lesson', async () => {});
  await mark('lesson', write);
  expect(count()).toEqual([2, 2]);
});

test('a write that timed out is not sent again by itself', async () => {
  vi.useFakeTimers();
  const { write, keys } = sending(lost);
  const sent = outcomeOf(
    createSender()('a', async (key) => {
      await new Promise((resolve) => setTimeout(resolve, 20_000));
      return write(key);
    }),
  );
  await vi.runAllTimersAsync();
  expect(await sent).toBe(lost);
  expect(keys).toHaveLength(1);
  vi.useRealTimers();
});

test.each([
  ['that was stored, is the result', broken, 'found', 'found', 1],
  ['that was never stored, gives way', broken, null, 'replied', 2],
  ['that nobody can ask about, holds the new one back', broken, lost, lost, 1],
  ['that the service refuses to tell about, gives way', broken, refused, 'replied', 2],
  ['that was refused, needs no look', refused, 'found', 'replied', 2],
])('a press before this one, with other content, %s', async (_, first, held, outcome, writes) => {
  const { write, keys } = sending(first);
  const find = vi.fn(async () => {
    if (held instanceof ApiError) throw held;
    return held;
  });
  const send = createSender<string, string>(find);
  expect(await outcomeOf(send('16:00', write))).toBe(first);
  expect(find).not.toHaveBeenCalled();
  expect(await outcomeOf(send('17:00', write))).toBe(outcome);
  expect(keys).toHaveLength(writes);
  if (first === broken) expect(find).toHaveBeenCalledExactlyOnceWith('16:00', '17:00', expect.any(Number));
});
