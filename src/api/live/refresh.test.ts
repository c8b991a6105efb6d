/*
 * Checks on fake timers that each root key is refreshed at once and at most once more per window
 * of 300 ms.
 */
import { QueryClient } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createRefresher } from './refresh';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a burst of events refreshes at once and once more at its end, so that nothing of it is missed', () => {
  const cache = new QueryClient();
  const invalidate = vi.spyOn(cache, 'invalidateQueries');
  // Empties the record of calls, so each check sees only what came since the last one.
  const refreshed = () => invalidate.mock.calls.splice(0).map(([filter]) => filter?.queryKey?.[0]);
  const refresh = createRefresher(cache);
  refresh([['conversations']]);
  expect(refreshed()).toEqual(['conversations']);
  // The window of conversations is already open, so these only mark it; the first inbox opens its
  // own.
  for (let events = 0; events < 50; events++) refresh([['conversations'], ['inbox']]);
  expect(refreshed()).toEqual(['inbox']);
  vi.advanceTimersByTime(300);
  expect(refreshed()).toEqual(['conversations', 'inbox']);
  vi.advanceTimersByTime(10_000);
  expect(refreshed()).toEqual([]);
  refresh([['inbox']]);
  expect(refreshed()).toEqual(['inbox']);
});
