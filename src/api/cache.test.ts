import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from './cache';
import { ApiError } from './problems';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  [429, [0, 2000, 6000, 14_000]],
  [404, [0, 1000]],
  [0, [0, 1000]],
])('a read that fails with %i is tried at these moments: %o', async (status, moments) => {
  const start = Date.now();
  const tries: number[] = [];
  const read = queryClient
    .fetchQuery({
      queryKey: [status],
      queryFn: () => {
        tries.push(Date.now() - start);
        throw new ApiError('', status);
      },
    })
    .catch((failure: unknown) => failure);
  await vi.runAllTimersAsync();
  expect(await read).toMatchObject({ status });
  expect(tries).toEqual(moments);
});
