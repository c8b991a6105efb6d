import { QueryObserver } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient, readAfterFailure } from './cache';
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

test('what a failed read says stays while it is tried again by itself, until somebody asks or opens it anew', async () => {
  const failure = new ApiError('', 403);
  const options = { queryKey: ['shown'], queryFn: vi.fn().mockRejectedValue(failure), retry: false };
  const open = () => {
    const observer = new QueryObserver(queryClient, options);
    const close = observer.subscribe(() => {});
    const shown = () => {
      const { isPending, error } = observer.getCurrentResult();
      return { isPending, error };
    };
    return { observer, close, shown };
  };
  const { observer, close, shown } = open();
  await vi.runAllTimersAsync();
  void queryClient.invalidateQueries({ queryKey: options.queryKey });
  expect([shown(), options.queryFn.mock.calls.length]).toEqual([{ isPending: false, error: failure }, 2]);
  readAfterFailure(() => void observer.refetch());
  expect(shown()).toEqual({ isPending: true, error: null });

  await vi.runAllTimersAsync();
  expect(shown().error).toBe(failure);
  // As a sheet does that is closed, and has its read fail once more by then.
  void observer.refetch();
  observer.setOptions({ ...options, enabled: false });
  await vi.runAllTimersAsync();
  observer.setOptions(options);
  expect(shown()).toEqual({ isPending: true, error: null });

  await vi.runAllTimersAsync();
  expect(shown().error).toBe(failure);
  close();
  expect(open().shown()).toEqual({ isPending: true, error: null });
});
