// The one cache of the school's data. Features choose their own stale times and polling; what stands here holds for
// all.

import { focusManager, onlineManager, QueryClient } from '@tanstack/react-query';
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
