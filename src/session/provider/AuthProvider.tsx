/*
 * Joins the store, the account loader and the token renewal into what `useAuth` gives. Renewal
 * drives the loader: new tokens load the account, ended ones drop it and expire the session.
 * Actions change the store and then load or leave, and the component derives its value from the
 * store when it renders. `leaving` ties them together: while it is set, a load returns at once and
 * an ended sign-in is not treated as an expired one.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { configureApi } from '#/api/client';
import { useStore } from '#/api/store';
import { restartOtherTabs } from '#/platform/window/browser-tabs';
import { refreshWidgets } from '#/widgets/refresh';
import { AuthContext, currentUserOf, type AuthContextValue } from '../auth';
import { apiBaseUrlFor } from '../env';
import { leaveSchools } from '../leave';
import { saveSelectedTenant } from '../tenant';
import { createRenewal, type Renewal } from '../tokens/renewal';
import { mustAskWho, revokeSession, takeTokensOffDevice, tokenManager } from '../tokens/tokens';
import { createSessionLoader, type SessionLoader } from './loading';
import { restore } from './restore';
import { prepareSignIn, signIn } from './sign-in';
import { createAuthStore, expire, followStay, type AuthStore } from './state';

type Actions = Pick<
  AuthContextValue,
  'signIn' | 'signOut' | 'selectTenant' | 'clearTenant' | 'refresh' | 'refreshSession'
>;

/** What a person can do about who is signed in, and where. */
function createActions(store: AuthStore, loader: SessionLoader, renewal: Renewal): Actions {
  async function leave(subs: readonly (string | null)[]) {
    store.patch({ leaving: true });
    // A load that still runs would bring the person back.
    loader.forget();
    await leaveSchools(subs, () => store.patch({ tenant: null }));
  }

  // Without a `tid` it leaves whatever school is open. With the `tid` of the open school, or with
  // none open, it does nothing.
  async function leaveUnless(tid?: string) {
    const { tenant } = store.get();
    if (tenant && tenant.tid !== tid) await leave([tenant.sub]);
  }

  return {
    signIn: () => signIn(store),

    async signOut() {
      // Read before `leave`, whose `forget` empties the session and the choices with it.
      const { tokens, tenant, session } = store.get();
      store.patch({ leaving: true });
      if (tokens) {
        // First of all: the app may be closed before the last calls are through.
        await Promise.all([mustAskWho.set(), takeTokensOffDevice(tokens)]);
        const subs = session.choices.map(({ sub }) => sub);
        await leave(subs.length > 0 ? subs : [tenant?.sub ?? null]);
      }
      // `left` is the set the manager still holds, which the last calls may have renewed; `tokens`
      // stands in when there is none.
      await tokenManager.clear((left) => revokeSession(left ?? tokens));
      await saveSelectedTenant(null);
      prepareSignIn();
      store.patch({ tenant: null, leaving: false });
      // The next person there must not begin with what this one had open.
      restartOtherTabs('/');
      // Forced: a refresh begun while the school was still there must not have the last word.
      void refreshWidgets({ force: true });
    },

    async selectTenant({ sub, tid }) {
      await leaveUnless(tid);
      // Comes before the load, which asks for the school in the store and gives up at once while
      // `leaving` is set.
      store.patch({ tenant: { sub, tid }, leaving: false });
      void loader.load();
      await saveSelectedTenant({ sub, tid });
    },

    async clearTenant() {
      await leaveUnless();
      store.patch({ tenant: null, leaving: false });
      // `leaveUnless` forgets only when a school was open, so the session is dropped here for the
      // case without one.
      loader.forget();
      void loader.load();
      await saveSelectedTenant(null);
    },

    async refresh() {
      const accessToken = await renewal.refresh();
      void loader.load();
      return accessToken;
    },

    refreshSession: loader.load,
  };
}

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
    // Token and school are read from the store at each call, so a renewed token or another school
    // counts without configuring anew.
    configureApi({
      token: () => store.get().tokens?.accessToken ?? null,
      baseUrl: apiBaseUrlFor,
      tenantSub: () => store.get().tenant?.sub ?? null,
      refresh: renewal.replace,
    });
    const stopRenewal = renewal.start();
    void restore(store, renewal, () => here);
    return () => {
      // Tells a `restore` that still runs that the provider is gone.
      here = false;
      stopRenewal();
    };
  }

  return { store, start, actions: createActions(store, loader, renewal) };
}

/** Owns who is signed in, and in which school. Everything below reads it through `useAuth`. */
export function AuthProvider({ children }: { children: ReactNode }) {
  // Made once per mount. `start` stays the same function, so a new render does not run the effect
  // again.
  const [{ store, start, actions }] = useState(createAuth);
  useEffect(start, [start]);
  const { restoring, tokens, tenant, leaving, session, signInError } = useStore(store);
  const { status, me, choices, failure } = session;
  // `idle` counts as unsettled, so between new tokens and the start of the load a signed-in person
  // does not seem loaded without a user.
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
    // `||` lets an empty name fall through to the membership's, and then to `sub`.
    tenantLabel: ({ name, tid, sub }) => name || choices.find((choice) => choice.tid === tid)?.name || sub,
    apiBaseUrl: apiBaseUrlFor(),
    signInError,
  };
  return <AuthContext value={value}>{children}</AuthContext>;
}
