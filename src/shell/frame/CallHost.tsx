import { Suspense } from 'react';
import { useCall } from '../../live/call';
import { lazyView } from '../../platform/lazy-view';

// Video calls bring the heaviest code of the app: it is read when the first call opens.
const LiveSessionCall = lazyView(() => import('../../live/LiveSessionCall'), 'LiveSessionCall');

export function CallHost() {
  const { call, minimized, close, minimize, maximize } = useCall();
  if (!call) return null;
  return (
    <Suspense>
      <LiveSessionCall
        key={call.liveSessionId}
        liveSessionId={call.liveSessionId}
        minimized={minimized}
        onClose={close}
        onMinimize={minimize}
        onMaximize={maximize}
      />
    </Suspense>
  );
}
