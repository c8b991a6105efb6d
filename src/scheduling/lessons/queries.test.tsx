import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { getLesson, listLessons } from './api';
import { lessonKeys, msToPhaseChange, putLessons, useLesson, useLessons, useOpenLesson } from './queries';
import type { LessonStatus, ScheduledLesson } from './types';

vi.mock('./api');
vi.mock('#/platform/uuid', () => ({ uuid: () => 'key' }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const client = new QueryClient();
const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
);

test('lessons are fetched after a change of phase, however often they are drawn; only a list is polled too', async () => {
  const lesson = { id: 'a', phaseUntil: new Date(Date.now() + 5000).toISOString() } as ScheduledLesson;
  vi.mocked(getLesson).mockResolvedValue(lesson);
  vi.mocked(listLessons).mockResolvedValue([lesson]);
  const { rerender } = renderHook(() => [useLesson('a').data, useLessons({}).data], { wrapper });

  const fetches = [];
  for (const seconds of [14, 2, 61]) {
    for (let second = 0; second < seconds; second++) {
      await act(() => vi.advanceTimersByTimeAsync(1000));
      rerender();
    }
    fetches.push([vi.mocked(getLesson).mock.calls.length, vi.mocked(listLessons).mock.calls.length]);
  }
  expect(fetches).toEqual([
    [1, 1],
    [2, 2],
    [2, 3],
  ]);
});

const copy = (version: number, fields: Partial<ScheduledLesson> = {}) =>
  ({ id: 'open', version, status: 'PLANNED', ...fields }) as ScheduledLesson;
const request = copy(1, { awaiting: true, startsAt: '2027-03-01T12:00:00Z' });
const gone = new ApiError('x', 404);
const orThrow = <T,>(reply: T | ApiError) => {
  if (reply instanceof ApiError) throw reply;
  return reply;
};

test.each<[string, ScheduledLesson, ScheduledLesson[] | ApiError, ScheduledLesson | ApiError, object]>([
  ['shows its fresher copy', copy(1), [], copy(2, { status: 'CANCELLED' }), { lesson: { status: 'CANCELLED' } }],
  ['keeps a copy that is fresher', copy(3), [], copy(2), { lesson: { version: 3 } }],
  ['is gone once it was deleted', copy(1), [], gone, { lesson: { version: 1 }, isGone: true }],
  ['waits for the list of a request', request, new ApiError('x', 400), gone, { lesson: request, isGone: false }],
  ['is a request for as long as that is listed', request, [request], gone, { lesson: request, isGone: false }],
  ['is gone as a request that was decided', request, [], gone, { lesson: request, isGone: true }],
  ['is a lesson once the request is confirmed', request, [copy(2)], copy(2), { lesson: copy(2), isGone: false }],
])('an open lesson %s', async (_, opened, listed, detail, expected) => {
  client.clear();
  vi.mocked(listLessons).mockImplementation(async () => orThrow(listed));
  vi.mocked(getLesson).mockImplementation(async () => orThrow(detail));
  const { result } = renderHook(() => useOpenLesson(opened), { wrapper });
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(result.current).toMatchObject(expected);
});

const lesson = (id: string, status: LessonStatus = 'PLANNED') => ({ id, status }) as ScheduledLesson;

test('a write shows in every list that the lesson still fits, and in its detail', () => {
  client.clear();
  const all = lessonKeys.list({});
  const planned = lessonKeys.list({ status: ['PLANNED'] });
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

  expect(client.getQueryData(all)).toEqual([lesson('a'), cancelled]);
  expect(client.getQueryData(planned)).toEqual([lesson('a')]);
  expect(client.getQueryData(lessonKeys.detail('b'))).toEqual(cancelled);
  expect(client.getQueryData(lessonKeys.detail('c'))).toEqual(lesson('c'));
});

const HOUR = 3_600_000;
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
