// What the app knows about who is signed in, and where.

import { createStore, type Store } from '#/api/store';
import type { SessionFailure } from '../failures';
import type { SelectedTenant } from '../tenant';
import type { TokenSet } from '../tokens/token-request';
import type { Membership, SessionUser } from '../user';

/** The account in the selected school, as far as it is loaded. */
export type SessionState = {
  status: 'idle' | 'loading' | 'ready' | 'ambiguous' | 'none' | 'error';
  me: SessionUser | null;
  choices: Membership[];
  failure?: SessionFailure;
};

type AuthState = {
  /** Still reading what the last run left on the device, or taking the reply of a sign-in that went on in the browser. */
  restoring: boolean;
  /** Someone is signed in exactly while there are tokens. */
  tokens: TokenSet | null;
  /** Failed renewals since the last new token set. */
  retries: number;
  tenant: SelectedTenant | null;
  leaving: boolean;
  session: SessionState;
  signInError: string | null;
};

export const IDLE: SessionState = { status: 'idle', me: null, choices: [] };

export type AuthStore = Store<AuthState> & { patch: (change: Partial<AuthState>) => void };

export function createAuthStore(): AuthStore {
  const store = createStore<AuthState>({
    restoring: true,
    tokens: null,
    retries: 0,
    tenant: null,
    leaving: false,
    session: IDLE,
    signInError: null,
  });
  return { ...store, patch: (change) => store.set((now) => ({ ...now, ...change })) };
}
