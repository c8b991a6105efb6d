import { notifyManager, useQueryClient, type QueryState } from '@tanstack/react-query';
import { useState, useSyncExternalStore, type ReactNode } from 'react';
import { View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';
import { useOnline } from '#/api/online';
import { Banner, WindowInsetsContext } from '#/ui';

/** Banners above the app. They take the status bar's room, so the screens below must not leave it free again. */
export function TopChrome({ banners, children }: { banners: ReactNode; children: ReactNode }) {
  const insets = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const hasBanner = height > 0;
  return (
    <>
      <View style={{ paddingTop: hasBanner ? insets.top : 0 }}>
        <View onLayout={({ nativeEvent }) => setHeight(Math.round(nativeEvent.layout.height))}>{banners}</View>
      </View>
      <WindowInsetsContext value={insets}>
        <SafeAreaInsetsContext value={hasBanner ? { ...insets, top: 0 } : insets}>{children}</SafeAreaInsetsContext>
      </WindowInsetsContext>
    </>
  );
}

export const OfflineBar = () => (useOnline() ? null : <OfflineBanner />);

const isWaitingFirst = ({ data, fetchStatus }: QueryState) => data === undefined && fetchStatus !== 'idle';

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
