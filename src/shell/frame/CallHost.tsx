import { Suspense, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useCall } from '#/live/call';
import { lazyView } from '#/platform/lazy-view';
import { Beneath } from '#/platform/window/Beneath';
import { useWindowInsets } from '#/ui';
import { Waiting } from './Waiting';

// Video calls bring the heaviest code of the app: it is read when the first call opens.
const LiveSessionCall = lazyView(() => import('#/live/LiveSessionCall'), 'LiveSessionCall');

/** The app, and above it the call that is open. */
export function CallHost({ children }: { children: ReactNode }) {
  const insets = useWindowInsets();
  const { call, minimized, next, close, minimize, maximize } = useCall();
  return (
    <>
      <Beneath covered={call !== null && !minimized}>{children}</Beneath>
      {call && (
        // It covers the banners above the app too.
        <SafeAreaInsetsContext value={insets}>
          <Suspense fallback={<Opening />}>
            <LiveSessionCall
              key={call.liveSessionId}
              liveSessionId={call.liveSessionId}
              minimized={minimized}
              isLeaving={next !== null}
              onClose={() => close(call.liveSessionId)}
              onMinimize={minimize}
              onMaximize={maximize}
            />
          </Suspense>
        </SafeAreaInsetsContext>
      )}
    </>
  );
}

const Opening = () => (
  <View style={StyleSheet.absoluteFill}>
    <Waiting />
  </View>
);
