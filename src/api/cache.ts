// The one cache of the school's data. Features choose their own stale times and polling; what stands here holds for
// all.

import { focusManager, onlineManager, QueryClient, type Query } from '@tanstack/react-query';
import { AppState } from 'react-native';
import { watchOnline } from '#/platform/network';
import { statusOf } from './problems';
import { untilRefreshed } from './read';

const isRateLimit = (failure: unknown) => statusOf(failure) === 429;

export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: 30_000,
      retry: (failures, failure) => failures < (isRateLimit(failure) ? 3 : 1),
      retryDelay: (failures, failure) => (isRateLimit(failure) ? Math.min(2000 * 2 ** failures, 15_000) : 1000),
      refetchOnWindowFocus: true,
      refetchInterval: untilRefreshed,
    },
    // Offline, the cache would keep a write and send it later by itself, when nobody expects it any more.
    mutations: { networkMode: 'always' },
  },
});

onlineManager.setEventListener(watchOnline);
focusManager.setEventListener((setFocused) => {
  const subscription = AppState.addEventListener('change', (state) => setFocused(state === 'active'));
  return () => subscription.remove();
});

/** Why reads without data have failed, as long as somebody sees it. */
const failures = new WeakMap<Query, Error>();

// A read that has failed is tried again by itself. What it says of that stays meanwhile, or the page would move at every
// try.
queryClient.getQueryCache().subscribe((event) => {
  const { query } = event;
  if (event.type === 'observerRemoved' && query.getObserversCount() === 0) failures.delete(query);
  // A closed sheet keeps its reads, switched off.
  if (query.isDisabled()) return void failures.delete(query);
  if (event.type !== 'updated') return;
  if (event.action.type === 'error') failures.set(query, event.action.error);
  const error = failures.get(query);
  if (event.action.type === 'fetch' && error && query.state.data === undefined)
    query.setState({ status: 'error', error });
});

/** For a press on "try again": what has failed and is read again shows as loading. */
export function readAfterFailure(read: () => void) {
  read();
  for (const query of queryClient.getQueryCache().findAll({ fetchStatus: 'fetching' }))
    if (query.state.status === 'error' && query.state.data === undefined)
      query.setState({ status: 'pending', error: null });
}
