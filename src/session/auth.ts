import { createContext, use } from 'react';
import type { SessionFailure } from './failures';
import { initialsOf } from './people/initials';
import { ADMIN_ROLES, roleFor, STAFF_ROLES } from './roles';
import type { SelectedTenant } from './tenant';
import type { Membership, PendingLegalDocument, SessionUser } from './user';

/** The signed-in person in the selected school. */
export type CurrentUser = {
  sub: string;
  uid: string;
  username: string;
  email: string;
  name: string;
  initials: string;
  tenantId: string;
  roles: string[];
  /** Whether the person holds at least one of these roles. */
  hasRole: (...roles: readonly string[]) => boolean;
  isStaff: boolean;
  isAdmin: boolean;
  isBilling: boolean;
  pendingLegalAcceptance: PendingLegalDocument[];
  features: string[];
};

export function currentUserOf(me: SessionUser): CurrentUser {
  const { userId, email, fullName, tenantId, roles } = me;
  const hasRole = (...wanted: readonly string[]) => wanted.some((role) => roles.includes(role));
  return {
    sub: userId,
    uid: userId,
    username: email,
    email,
    name: fullName,
    initials: initialsOf(fullName),
    tenantId,
    roles,
    hasRole,
    isStaff: hasRole(...STAFF_ROLES),
    isAdmin: hasRole(...ADMIN_ROLES),
    isBilling: roleFor(roles) === 'billing',
    pendingLegalAcceptance: me.pendingLegalAcceptance ?? [],
    features: me.features ?? [],
  };
}

export type AuthContextValue = {
  /** Still finding out who is signed in. */
  loading: boolean;
  user: CurrentUser | null;
  signedIn: boolean;
  accessToken: string | null;
  memberships: Membership[];
  /** The account belongs to no school yet. */
  hasEmptyMembershipsClaim: boolean;
  sessionError: boolean;
  sessionFailure: SessionFailure | null;
  needsTenantChoice: boolean;
  tenant: SelectedTenant | null;
  /** On the way out of a school or of the account, which takes some seconds on a bad connection. */
  leaving: boolean;
  tenantLabel: (membership: Pick<Membership, 'sub' | 'tid' | 'name'>) => string;
  apiBaseUrl: string;
  signInError: string | null;
  /** Opens the sign-in page; ends when the person is signed in or came back without it. Never fails. */
  signIn: () => Promise<void>;
  signOut: () => Promise<void>;
  selectTenant: (membership: Pick<Membership, 'sub' | 'tid'>) => Promise<void>;
  /** Leaves the selected school without signing out. */
  clearTenant: () => Promise<void>;
  /** Renews the access token and reloads the session; gives the token, or null when none can be had. */
  refresh: () => Promise<string | null>;
  /** Gives whether the account could be read again. Never fails. */
  refreshSession: () => Promise<boolean>;
};

export const AuthContext = createContext<AuthContextValue | null>(null);

export function useAuth(): AuthContextValue {
  const auth = use(AuthContext);
  if (!auth) throw new Error('useAuth musi być wywołane wewnątrz <AuthProvider>');
  return auth;
}

/** For screens that show only while someone is signed in. */
export function useCurrentUser(): CurrentUser {
  const { user } = useAuth();
  if (!user) throw new Error('useCurrentUser poza zalogowanym kontekstem');
  return user;
}
