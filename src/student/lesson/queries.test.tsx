import { QueryClient, QueryClientProvider, type UseQueryResult } from '@tanstack/react-query';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { getNextLesson } from '#/scheduling/lessons/api';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useNextAndRest } from './queries';

vi.mock('#/scheduling/lessons/api');

const now = new Date('2027-06-25T12:00:00Z');
const to = '2027-08-24T12:00:00Z';
const on = (day: string) =>
  ({ id: day, status: 'PLANNED', startsAt: `${day}T15:00:00Z`, endsAt: `${day}T16:00:00Z` }) as ScheduledLesson;

test.each([
  ['in the list', [on('2027-06-28')], on('2027-09-02'), '2027-06-28'],
  ['after the holidays, further ahead than the list reaches', [], on('2027-09-02'), '2027-09-02'],
  ['nowhere', [], null, undefined],
])('the next lesson is found %s', async (_, near, far, found) => {
  vi.mocked(getNextLesson).mockReset().mockResolvedValue(far);
  const client = new QueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const list = { data: near } as unknown as UseQueryResult<ScheduledLesson[]>;
  const { result } = renderHook(() => useNextAndRest(list, near, to, now), { wrapper });
  await waitFor(() => expect(result.current.read.data).toBeDefined());
  expect(result.current.next?.id).toBe(found);
  expect(vi.mocked(getNextLesson).mock.calls).toEqual(near.length > 0 ? [] : [[{ from: to }]]);
});
