import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { ROOT } from '#/api/keys';
import { ApiError } from '#/api/problems';
import type { ScheduledLesson } from '../lessons/types';
import { listTermProposalsPage } from './api';
import { useAskedSeries, useInbox } from './queries';
import type { TermProposal, TermProposalPage } from './types';

vi.mock('./api');
vi.mock('#/platform/uuid', () => ({ uuid: () => 'key' }));
vi.mock('#/session/auth', () => ({ useAuth: () => ({ user: { uid: 'kacper', isStaff: true } }) }));

const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
);
afterEach(() => {
  client.clear();
  vi.resetAllMocks();
});

const page = (...items: Partial<TermProposal>[]) => ({ items, awaitingMe: items.length }) as TermProposalPage;
const series = { id: 'p', rrule: 'FREQ=WEEKLY;COUNT=8', dtStart: '2027-03-02T16:00:00Z' };
const lesson = { id: 'a', awaiting: true, pendingProposal: { id: 'p' } } as ScheduledLesson;
const failure = new ApiError('x', 500);

test.each<[string, ScheduledLesson, (TermProposalPage | ApiError)[], object, number]>([
  ['is known from a list that has it', lesson, [page(series), failure], { series: { rrule: series.rrule } }, 1],
  ['is read again where the list is older', lesson, [page(), page(series)], { series: { rrule: series.rrule } }, 2],
  ['is none where the new list lacks it too', lesson, [page(), page()], { series: null, isKnown: true }, 2],
  ['is unknown as long as that read fails', lesson, [page(), failure], { isKnown: false, hasFailed: true }, 2],
  [
    'is not asked for where there can be none',
    { ...lesson, awaiting: false },
    [page(), failure],
    { series: null, isKnown: true, hasFailed: false },
    1,
  ],
])('the series that a lesson’s proposal asks for %s', async (_, open, replies, expected, reads) => {
  for (const reply of replies)
    vi.mocked(listTermProposalsPage).mockImplementationOnce(async () => {
      if (reply instanceof ApiError) throw reply;
      return reply;
    });
  const inbox = renderHook(() => useInbox(), { wrapper });
  await waitFor(() => expect(inbox.result.current.data).toBeDefined());
  const { result } = renderHook(() => useAskedSeries(open, true), { wrapper });
  await waitFor(() => expect(result.current).toMatchObject(expected));
  expect(listTermProposalsPage).toHaveBeenCalledTimes(reads);

  // A decided proposal leaves the inbox, but not the lesson that is still open.
  vi.mocked(listTermProposalsPage).mockResolvedValue(page());
  await act(() => client.invalidateQueries({ queryKey: [ROOT.inbox] }));
  expect(result.current).toMatchObject(expected);
});
