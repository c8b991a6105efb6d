import { Suspense } from 'react';
import { CallProvider } from '#/live/call';
import { lazyView } from '#/platform/lazy-view';
import { useAuth } from '#/session/auth';
import { useEventStream } from '#/session/event-stream';
import { PendingActivationGate } from '../gates/PendingActivationGate';
import { SessionErrorScreen } from '../gates/SessionErrorScreen';
import { TenantPicker } from '../gates/TenantPicker';
import { usePushEvents } from '../links/push-events';
import { LoginScreen } from '../login/LoginScreen';
import { AppStack } from './AppStack';
import { CallHost } from './CallHost';
import { gateOf } from './gate';
import { useSessionEffects } from './session-effects';
import { Waiting } from './Waiting';

// Few people ever see it, and it brings the kit's moving parts along.
const LegalAcceptanceGate = lazyView(() => import('../legal/LegalAcceptanceGate'), 'LegalAcceptanceGate');

export function AppGate() {
  const auth = useAuth();
  const gate = gateOf(auth);
  useSessionEffects(auth);
  useEventStream();
  usePushEvents(gate === 'app');

  switch (gate) {
    case 'loading':
      return <Waiting />;
    case 'login':
      return <LoginScreen />;
    case 'activation':
      return <PendingActivationGate />;
    case 'error':
      return <SessionErrorScreen />;
    case 'picker':
      return <TenantPicker />;
    case 'legal':
      return (
        <Suspense fallback={<Waiting />}>
          <LegalAcceptanceGate pending={auth.user?.pendingLegalAcceptance ?? []} />
        </Suspense>
      );
    case 'app':
      return (
        <CallProvider key={auth.tenant?.tid}>
          <CallHost>
            <AppStack />
          </CallHost>
        </CallProvider>
      );
  }
}
