import { notifyManager, useQueryClient, type QueryState } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import { useOnline } from '#/api/online';
import { Banner } from '#/ui';

export const OfflineBar = () => (useOnline() ? null : <OfflineBanner />);

const isWaitingFirst = ({ status, fetchStatus }: QueryState) => status === 'pending' && fetchStatus !== 'idle';

/** Speaks of the last data only while nothing that is open waits for its first. */
function OfflineBanner() {
  const cache = useQueryClient().getQueryCache();
  const hasData = useSyncExternalStore(
    (listener) => cache.subscribe(notifyManager.batchCalls(listener)),
    () => {
      const open = cache.findAll({ type: 'active' }).map(({ state }) => state);
      return open.some(({ data }) => data !== undefined) && !open.some(isWaitingFirst);
    },
  );
  return (
    <Banner edge tone="warn" icon="bolt" live="polite">
      {hasData ? 'Brak połączenia — pokazujemy ostatnie dane' : 'Brak połączenia z internetem'}
    </Banner>
  );
}
