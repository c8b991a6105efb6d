import type { FetchQueryOptions, QueryClient, QueryKey, UseQueryResult } from '@tanstack/react-query';

type Read = Pick<UseQueryResult, 'isPending' | 'fetchStatus' | 'isLoadingError' | 'isEnabled' | 'refetch'>;

/** Nothing to show yet, but it is on its way. By the library's flags, a read that waits for a connection isn't. */
export const isWaiting = ({ isPending, fetchStatus }: Pick<Read, 'isPending' | 'fetchStatus'>) =>
  isPending && fetchStatus !== 'idle';

/** Where a screen stands that needs several reads. Data that is there outlives a failed refresh. */
export const readState = (...reads: Read[]) => ({
  isLoading: reads.some(isWaiting),
  isError: reads.some((read) => read.isLoadingError),
  refetch: () => Promise.all(reads.filter((read) => read.isEnabled).map((read) => read.refetch())),
});

/**
 * What the service holds at this moment, for a write that builds on it: so it joins no read that began earlier, and
 * doesn't wait for a connection.
 */
export async function readNow<Data, Key extends QueryKey>(
  client: QueryClient,
  query: FetchQueryOptions<Data, Error, Data, Key>,
): Promise<Data> {
  await client.cancelQueries({ queryKey: query.queryKey, exact: true });
  return client.fetchQuery({ ...query, staleTime: 0, networkMode: 'always' });
}
