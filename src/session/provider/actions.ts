// What a person can do about who is signed in, and where.

import { restartOtherTabs } from '#/platform/window/tabs';
import { refreshWidgets } from '#/widgets/refresh';
import type { AuthContextValue } from '../auth';
import { leaveSchools } from '../leave';
import { saveSelectedTenant } from '../tenant';
import type { Renewal } from '../tokens/renewal';
import { takeTokensOffDevice } from '../tokens/token-storage';
import { mustAskWho, revokeSession, tokenManager } from '../tokens/tokens';
import type { SessionLoader } from './loading';
import { prepareSignIn, signIn } from './sign-in';
import type { AuthStore } from './state';

type Actions = Pick<
  AuthContextValue,
  'signIn' | 'signOut' | 'selectTenant' | 'clearTenant' | 'refresh' | 'refreshSession'
>;

export function createActions(store: AuthStore, loader: SessionLoader, renewal: Renewal): Actions {
  async function leave(subs: readonly (string | null)[]) {
    store.patch({ leaving: true });
    // A load that still runs would bring the person back.
    loader.forget();
    await leaveSchools(subs, () => store.patch({ tenant: null }));
  }

  async function leaveUnless(tid?: string) {
    const { tenant } = store.get();
    if (tenant && tenant.tid !== tid) await leave([tenant.sub]);
  }

  return {
    signIn: () => signIn(store),

    async signOut() {
      const { tokens, tenant, session } = store.get();
      store.patch({ leaving: true });
      if (tokens) {
        // First of all: the app may be closed before the last calls are through.
        await Promise.all([mustAskWho.set(), takeTokensOffDevice(tokens)]);
        const subs = session.choices.map(({ sub }) => sub);
        await leave(subs.length > 0 ? subs : [tenant?.sub ?? null]);
      }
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
      store.patch({ tenant: { sub, tid }, leaving: false });
      void loader.load();
      await saveSelectedTenant({ sub, tid });
    },

    async clearTenant() {
      await leaveUnless();
      store.patch({ tenant: null, leaving: false });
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
