import { expect, test, vi } from 'vitest';
import { createKeyedSender } from './kept-key';
import { ApiError } from './problems';

test.each([
  ['no reply', new ApiError('', 0), 'same'],
  ['a broken server', new ApiError('', 502), 'same'],
  ['a refusal', new ApiError('', 409), 'new'],
  ['success', null, 'new'],
])('after %s the same content goes out with the %s key', async (_, failure, expected) => {
  const send = createKeyedSender();
  const write = vi.fn(async (key: string) => {
    if (failure) throw failure;
    return key;
  });
  for (const note of ['a', 'a', 'b']) await send({ note }, write).catch(() => {});
  const [first, second, other] = write.mock.calls.map(([key]) => key);
  expect(second === first ? 'same' : 'new').toBe(expected);
  expect([first, second]).not.toContain(other);
});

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
