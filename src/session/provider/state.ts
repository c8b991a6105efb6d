// What the app knows about who is signed in, and where. A change of either ends a stay and begins the next.

import { queryClient } from '#/api/cache';
import { SESSION_EXPIRED_MESSAGE } from '#/api/error-text';
import { beginStay, endStay } from '#/api/stay';
import { createStore, type Store } from '#/api/store';
import { forgetLearnWebUrl } from '#/learning/links';
import type { SessionFailure } from '../failures';
import { restWork } from '../leave';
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
  /**
   * Still reading what the last run left on the device, or taking the reply of a sign-in that went on in the browser.
   */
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

/** Gives each person in each school a stay of their own, and an empty cache. */
export function followStay(store: AuthStore) {
  let place: string | undefined;
  return store.subscribe(() => {
    const { tokens, tenant } = store.get();
    const next = tokens ? tenant?.tid : undefined;
    if (next === place) return;
    // Not at the sign-in: the link that has led to it is the next person's own.
    if (place) forgetLearnWebUrl();
    place = next;
    endStay();
    // At the beginning too: what was refused at the end may have put back what it had shown early.
    queryClient.clear();
    if (next) beginStay();
  });
}

/** Nobody is signed in any more, and nobody asked for that: the login says so to the one whose work waits. */
export async function expire(store: AuthStore): Promise<void> {
  const isWorkWaiting = await restWork();
  if (isWorkWaiting && !store.get().tokens) store.patch({ signInError: SESSION_EXPIRED_MESSAGE });
}
