/*
 * Checks the two jobs of the lesson cache: writing changed lessons into the cached lists and
 * details, and working out how long to wait before a phase ends.
 */
import { QueryClient } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { lessonKeys, msToPhaseChange, putLessons } from './cache';
import type { LessonStatus, ScheduledLesson } from './types';

const lesson = (id: string, status: LessonStatus = 'PLANNED') => ({ id, status }) as ScheduledLesson;

test('a write shows in every list that the lesson still fits, and in its detail', () => {
  const client = new QueryClient();
  const all = lessonKeys.list({});
  const planned = lessonKeys.list({ status: ['PLANNED'] });
  // The same three lessons go into both lists, so any difference afterwards comes from the list's
  // filter.
  const before = [lesson('a'), lesson('b'), lesson('c')];
  client.setQueryData(all, before);
  client.setQueryData(planned, before);
  client.setQueryData(lessonKeys.detail('c'), lesson('c'));

  const cancelled = lesson('b', 'CANCELLED');
  putLessons(
    client,
    new Map([
      ['b', cancelled],
      ['c', null],
      ['new', lesson('new')],
    ]),
  );

  // The cancelled lesson stays in the unfiltered list but leaves the planned one; `new` joins
  // neither, as its place there is unknown.
  expect(client.getQueryData(all)).toEqual([lesson('a'), cancelled]);
  expect(client.getQueryData(planned)).toEqual([lesson('a')]);
  expect(client.getQueryData(lessonKeys.detail('b'))).toEqual(cancelled);
  expect(client.getQueryState(lessonKeys.detail('c'))).toBeUndefined();
});

const HOUR = 3_600_000;
// Ends at or before now don't count. 2000 ms plus the added second is 3000, raised to the minimum
// of 15 000; 100 000 becomes 101 000; 40 days are cut to 12 hours.
test.each([
  [[], null],
  [[-1000, 0], null],
  [[2000], 15_000],
  [[200_000, 100_000, -5], 101_000],
  [[40 * 24 * HOUR], 12 * HOUR],
])('phases that end in %j ms are looked at after %s', (ends, wait) => {
  const now = Date.parse('2027-03-01T12:00:00Z');
  const lessons = ends.map((ms) => ({ ...lesson('a'), phaseUntil: new Date(now + ms).toISOString() }));
  expect(msToPhaseChange([lesson('without'), ...lessons], now)).toBe(wait);
});
