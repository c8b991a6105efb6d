import {
  onlineManager,
  type FetchQueryOptions,
  type QueryClient,
  type QueryKey,
  type QueryState,
  type UseQueryResult,
} from '@tanstack/react-query';
import { refusedByServer } from './problems';

type Read = Pick<UseQueryResult, 'isPending' | 'fetchStatus' | 'isLoadingError' | 'isEnabled' | 'refetch'>;

const isOffline = ({ isPending, fetchStatus }: Pick<Read, 'isPending' | 'fetchStatus'>) =>
  isPending && fetchStatus === 'paused' && !onlineManager.isOnline();

/** Nothing to show yet, but it is on its way. */
export const isWaiting = (read: Pick<Read, 'isPending' | 'fetchStatus'>) =>
  read.isPending && read.fetchStatus !== 'idle' && !isOffline(read);

/** Nothing to show, and nothing on its way: the read has failed, or there is no connection. */
export const hasFailed = (read: Pick<Read, 'isPending' | 'fetchStatus' | 'isLoadingError'>) =>
  read.isLoadingError || isOffline(read);

/** Where a screen stands that needs several reads. Data that is there outlives a failed refresh. */
export const readState = (...reads: Read[]) => ({
  isLoading: reads.some(isWaiting),
  isError: reads.some(hasFailed),
  refetch: () => Promise.all(reads.filter((read) => read.isEnabled).map((read) => read.refetch())),
});

const REFRESH_AGAIN_MS = 10_000;

/**
 * The wait until a read whose refresh has failed is tried again, or the screen would go on showing what was. For reads
 * with a `refetchInterval` of their own, too.
 */
export const untilRefreshed = ({ state: { data, error } }: { state: Pick<QueryState, 'data' | 'error'> }) =>
  data !== undefined && error !== null && !refusedByServer(error) && REFRESH_AGAIN_MS;

/** For many reads of one kind, as their `combine`: whoever shows the data is drawn anew only when that changes. */
export const dataOf = <Data>(reads: readonly UseQueryResult<Data>[]): (Data | undefined)[] =>
  reads.map(({ data }) => data);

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
