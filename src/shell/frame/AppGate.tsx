import { Stack } from 'expo-router/stack';
import { Suspense } from 'react';
import { CallProvider } from '#/live/call';
import { lazyView } from '#/platform/lazy-view';
import { useReducedMotion } from '#/platform/reading/motion';
import { useAuth, type AuthContextValue } from '#/session/auth';
import { useEventStream } from '#/session/event-stream';
import { sessionGate } from '#/session/failures';
import { useTheme } from '#/ui/theme';
import { PendingActivationGate } from '../gates/PendingActivationGate';
import { SessionErrorScreen } from '../gates/SessionErrorScreen';
import { TenantPicker } from '../gates/TenantPicker';
import { usePushEvents } from '../links/push-events';
import { LoginScreen } from '../login/LoginScreen';
import { CallHost } from './CallHost';
import { ScreenFailure } from './ScreenFailure';
import { useSessionEffects } from './session-effects';
import { useTimeZone } from './time-zone';
import { Waiting } from './Waiting';

type Session = Pick<
  AuthContextValue,
  'loading' | 'leaving' | 'signedIn' | 'hasEmptyMembershipsClaim' | 'needsTenantChoice' | 'sessionError' | 'user'
>;
type Gate = 'loading' | 'login' | 'activation' | 'error' | 'picker' | 'legal' | 'app';

/** The one thing that shows: what stands first between the person and the app, or the app itself. */
function gateOf({ user, needsTenantChoice, sessionError, ...session }: Session): Gate {
  if (session.loading || session.leaving) return 'loading';
  if (!session.signedIn) return 'login';
  if (session.hasEmptyMembershipsClaim) return 'activation';
  const account = sessionGate({ needsTenantChoice, sessionError, hasUser: user !== null });
  if (account) return account;
  return user?.pendingLegalAcceptance.length ? 'legal' : 'app';
}

// Few people ever see it, and it brings the kit's moving parts along.
const LegalAcceptanceGate = lazyView(() => import('../gates/LegalAcceptanceGate'), 'LegalAcceptanceGate');

export function AppGate() {
  const auth = useAuth();
  const gate = gateOf(auth);
  const isWorkRead = useSessionEffects(auth);
  useEventStream();
  // Whoever is led to another school is told first what they would lose in this one.
  usePushEvents(gate === 'app' && isWorkRead);
  const zone = useTimeZone();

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
            <AppStack key={zone} />
          </CallHost>
        </CallProvider>
      );
  }
}

/** A lesson or test that runs is left by its own button, not by a swipe, and runs once, however often it is tapped. */
const RUNNING = { options: { gestureEnabled: false }, dangerouslySingular: true };

function AppStack() {
  const { c } = useTheme();
  const reduced = useReducedMotion();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: c.bg },
        animation: reduced ? 'none' : 'default',
      }}
      unstable_screenErrorBoundary={ScreenFailure}
    >
      <Stack.Screen name="(tabs)" />
      <Stack.Screen name="(top)/practice/[id]" {...RUNNING} />
      <Stack.Screen name="(top)/interactive/[lessonId]" {...RUNNING} />
    </Stack>
  );
}
