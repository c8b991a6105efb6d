import { Suspense, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCall } from '#/live/call';
import { lazyView } from '#/platform/lazy-view';
import { Beneath } from '#/platform/window/Beneath';
import { Waiting } from './Waiting';

// Video calls bring the heaviest code of the app: it is read when the first call opens.
const LiveSessionCall = lazyView(() => import('#/live/LiveSessionCall'), 'LiveSessionCall');

/** The app, and above it the call that is open. */
export function CallHost({ children }: { children: ReactNode }) {
  const { call, minimized, next, close, minimize, maximize } = useCall();
  return (
    <>
      <Beneath covered={call !== null && !minimized}>{children}</Beneath>
      {call && (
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
      )}
    </>
  );
}

const Opening = () => (
  <View style={StyleSheet.absoluteFill}>
    <Waiting />
  </View>
);
