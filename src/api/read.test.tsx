import { onlineManager, QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { ApiError } from './problems';
import { readNow, readState, untilRefreshed } from './read';

const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
const wrapper = ({ children }: PropsWithChildren) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
);
afterEach(() => onlineManager.setOnline(true));

test('a read fails while it has nothing, without a connection too, and outlives a failed refresh', async () => {
  const fetchLessons = vi
    .fn()
    .mockRejectedValueOnce(new Error())
    .mockResolvedValueOnce(['a'])
    .mockRejectedValue(new Error());
  const skipped = vi.fn();
  onlineManager.setOnline(false);
  const { result } = renderHook(
    () => {
      const lessons = useQuery({ queryKey: ['lessons'], queryFn: fetchLessons });
      const off = useQuery({ queryKey: ['off'], queryFn: skipped, enabled: false });
      return { data: lessons.data, ...readState(lessons, off) };
    },
    { wrapper },
  );
  expect(result.current).toMatchObject({ isLoading: false, isError: true });

  act(() => onlineManager.setOnline(true));
  await waitFor(() => expect(fetchLessons).toHaveBeenCalledOnce());
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, isError: true }));
  act(() => void result.current.refetch());
  await waitFor(() => expect(result.current).toMatchObject({ isLoading: false, isError: false, data: ['a'] }));
  act(() => void result.current.refetch());
  await waitFor(() => expect(client.getQueryState(['lessons'])?.status).toBe('error'));
  expect(result.current).toMatchObject({ isLoading: false, isError: false, data: ['a'] });
  expect(skipped).not.toHaveBeenCalled();
});

test('what the service holds now is never the reply to an earlier read', async () => {
  let answerEarlier!: (text: string) => void;
  const queryFn = vi
    .fn(async () => 'now')
    .mockImplementationOnce(() => new Promise<string>((answer) => (answerEarlier = answer)));
  const query = { queryKey: ['submissions'], queryFn };
  const earlier = client.prefetchQuery(query);
  const now = readNow(client, query);
  answerEarlier('before');
  expect(await now).toBe('now');
  await earlier;
  expect(client.getQueryData(query.queryKey)).toBe('now');
});

test.each([
  ['without a reply', new ApiError('', 0), 3],
  ['with a refusal', new ApiError('', 403), 2],
])('a refresh that ended %s: %o', async (_, failure, tries) => {
  vi.useFakeTimers();
  const queryFn = vi.fn().mockResolvedValueOnce('old').mockRejectedValueOnce(failure).mockResolvedValue('new');
  const read = { queryKey: ['shown', failure.status], queryFn, refetchInterval: untilRefreshed };
  const { result, unmount } = renderHook(() => useQuery(read), { wrapper });
  await act(() => vi.advanceTimersByTimeAsync(10));
  act(() => void result.current.refetch());
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(queryFn).toHaveBeenCalledTimes(tries);
  unmount();
  vi.useRealTimers();
});
