/*
 * Checks what live events make stale and how often a burst of them invalidates the cache. The
 * first tests compare plain tables; the last drives a refresher with fake timers and a spy on the
 * query cache.
 */
import { QueryClient } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createRefresher, effectOf, GAP_KEYS } from './events';

// A courseId that is no string becomes null, which stands for all courses. The name constructor
// would be found on a plain object used as a lookup table; here it has to stay unknown.
test.each([
  ['lessons', null, { keys: [['lessons'], ['lesson-series'], ['term-proposals'], ['live-sessions']] }],
  ['credits.alert', {}, { keys: [['ai-credits'], ['notifications'], ['inbox']] }],
  ['tenant_status', {}, { keys: [], refreshSession: true }],
  ['coverage', { courseId: 'c1' }, { keys: [], coverageCourseId: 'c1' }],
  ['coverage', { courseId: 7 }, { keys: [], coverageCourseId: null }],
  ['coverage', null, { keys: [], coverageCourseId: null }],
  ['constructor', {}, null],
])('%s with %o means %o', (type, payload, effect) => expect(effectOf(type, payload)).toEqual(effect));

test('a gap refreshes what the person looks at most', () => {
  expect(GAP_KEYS.flat().join(' ')).toBe(
    'lessons lesson-series term-proposals live-sessions notifications inbox conversations ai-artifacts practice review',
  );
});

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a burst of events refreshes at once and once more at its end, so that nothing of it is missed', () => {
  const cache = new QueryClient();
  const invalidate = vi.spyOn(cache, 'invalidateQueries');
  // Empties the record as it reads, so each expectation sees only what was invalidated since the
  // one before.
  const refreshed = () => invalidate.mock.calls.splice(0).map(([filter]) => filter?.queryKey?.[0]);
  const refresh = createRefresher(cache);
  refresh([['conversations']]);
  expect(refreshed()).toEqual(['conversations']);
  // The window of conversations is open already, so these only mark it stale; the first inbox
  // event opens a window of its own.
  for (let events = 0; events < 50; events++) refresh([['conversations'], ['inbox']]);
  expect(refreshed()).toEqual(['inbox']);
  vi.advanceTimersByTime(300);
  expect(refreshed()).toEqual(['conversations', 'inbox']);
  vi.advanceTimersByTime(10_000);
  expect(refreshed()).toEqual([]);
  refresh([['inbox']]);
  expect(refreshed()).toEqual(['inbox']);
});
