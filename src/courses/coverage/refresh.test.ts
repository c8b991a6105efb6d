import { QueryClient } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createCoverageBuffer, createRefreshGate, invalidateCoverage, refreshAfterCompletion } from './refresh';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** Notes which courses were refreshed. */
function watchedCache() {
  const cache = new QueryClient();
  const refreshed: unknown[] = [];
  vi.spyOn(cache, 'invalidateQueries').mockImplementation(async (filters) => {
    const [root, course = 'all'] = filters?.queryKey ?? [];
    if (root === 'curriculum') refreshed.push(course);
  });
  return { cache, refreshed };
}

test('the window runs from the first event, and each course is refreshed once', () => {
  const { cache, refreshed } = watchedCache();
  const buffer = createCoverageBuffer(cache);
  buffer.push('a');
  buffer.push('b');
  vi.advanceTimersByTime(299);
  buffer.push('a');
  expect(refreshed).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(refreshed).toEqual(['a', 'b']);

  buffer.push('a');
  buffer.push('');
  vi.advanceTimersByTime(300);
  expect(refreshed).toEqual(['a', 'b', 'all']);

  buffer.push('a');
  buffer.dispose();
  vi.advanceTimersByTime(300);
  expect(refreshed).toHaveLength(3);
});

test('a completed lesson refreshes at once and again when the service has caught up', () => {
  const { cache, refreshed } = watchedCache();
  refreshAfterCompletion(cache, 'a');
  expect(refreshed).toEqual(['a']);
  vi.advanceTimersByTime(3000);
  expect(refreshed).toEqual(['a', 'a']);
});

test('one course leaves the others as they are', async () => {
  vi.useRealTimers();
  const cache = new QueryClient();
  const keys = ['a', 'b'].flatMap((course) => [
    ['curriculum', course, 'structure'],
    ['topic-coverage', 'tree', 'zofia', course],
    ['practice', 'me', course],
  ]);
  for (const key of [...keys, ['practice', 'homework', 'summary', 'a']]) cache.setQueryData(key, 1);
  await invalidateCoverage(cache, 'a');
  const stale = cache.getQueryCache().findAll({ predicate: ({ state }) => state.isInvalidated });
  expect(stale.map(({ queryKey }) => queryKey)).toEqual(keys.slice(0, 3));
});

test('a course passes the gate once in 30 seconds', () => {
  let now = 0;
  const gate = createRefreshGate(undefined, () => now);
  expect(gate('a')).toBe(true);
  now = 29_999;
  expect([gate('a'), gate('b')]).toEqual([false, true]);
  now = 30_000;
  expect(gate('a')).toBe(true);
});
