import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getLesson, listLessons } from './api';
import { useLesson, useLessons } from './queries';
import type { ScheduledLesson } from './types';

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
