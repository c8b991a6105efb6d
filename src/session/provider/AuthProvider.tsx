import { useEffect, useState, type ReactNode } from 'react';
import { configureApi } from '#/api/client';
import { useStore } from '#/api/store';
import { AuthContext, type AuthContextValue } from '../auth';
import { apiBaseUrlFor } from '../env';
import { createRenewal } from '../tokens/renewal';
import { createActions } from './actions';
import { currentUserOf } from './current-user';
import { createSessionLoader } from './loading';
import { restore } from './restore';
import { createAuthStore } from './state';
import { expire, followStay } from './stay';

function createAuth() {
  const store = createAuthStore();
  followStay(store);
  const loader = createSessionLoader(store);
  const renewal = createRenewal(store, {
    signedIn: () => void loader.load(),
    signedOut: () => {
      loader.forget();
      // Whoever leaves by themselves sees to all of it.
      if (!store.get().leaving) void expire(store);
    },
  });

  function start() {
    let here = true;
    configureApi({
      token: () => store.get().tokens?.accessToken ?? null,
      baseUrl: apiBaseUrlFor,
      tenantSub: () => store.get().tenant?.sub ?? null,
      refresh: renewal.replace,
    });
    const stopRenewal = renewal.start();
    void restore(store, renewal, () => here);
    return () => {
      here = false;
      stopRenewal();
    };
  }

  return { store, start, actions: createActions(store, loader, renewal) };
}

/** Owns who is signed in, and in which school. Everything below reads it through `useAuth`. */
export function AuthProvider({ children }: { children: ReactNode }) {
  const [{ store, start, actions }] = useState(createAuth);
  useEffect(start, [start]);
  const { restoring, tokens, tenant, leaving, session, signInError } = useStore(store);
  const { status, me, choices, failure } = session;
  const isSettled = status !== 'idle' && status !== 'loading';

  const value: AuthContextValue = {
    ...actions,
    loading: restoring || (tokens !== null && !isSettled),
    user: me && currentUserOf(me),
    signedIn: tokens !== null,
    accessToken: tokens?.accessToken ?? null,
    memberships: choices,
    hasEmptyMembershipsClaim: status === 'none',
    sessionError: status === 'error',
    sessionFailure: failure ?? null,
    needsTenantChoice: status === 'ambiguous' && tenant === null,
    tenant,
    leaving,
    tenantLabel: ({ name, tid, sub }) => name || choices.find((choice) => choice.tid === tid)?.name || sub,
    apiBaseUrl: apiBaseUrlFor(),
    signInError,
  };
  return <AuthContext value={value}>{children}</AuthContext>;
}
