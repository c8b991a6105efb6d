import type { AuthContextValue } from '#/session/auth';
import { sessionGate } from '#/session/failure';

type Session = Pick<
  AuthContextValue,
  'loading' | 'leaving' | 'signedIn' | 'hasEmptyMembershipsClaim' | 'needsTenantChoice' | 'sessionError' | 'user'
>;
type Gate = 'loading' | 'login' | 'activation' | 'error' | 'picker' | 'legal' | 'app';

/** The one thing that shows: what stands first between the person and the app, or the app itself. */
export function gateOf({ user, needsTenantChoice, sessionError, ...session }: Session): Gate {
  if (session.loading || session.leaving) return 'loading';
  if (!session.signedIn) return 'login';
  if (session.hasEmptyMembershipsClaim) return 'activation';
  const account = sessionGate({ needsTenantChoice, sessionError, hasUser: user !== null });
  if (account) return account;
  return user?.pendingLegalAcceptance.length ? 'legal' : 'app';
}
