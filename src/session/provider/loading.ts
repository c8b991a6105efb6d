// Loads the account from the service, showing the device's own copy until the reply is there.

import { choicesOf, classifySessionFailure, describeSessionFailure } from '../failures';
import { restWork, takeOver } from '../leave';
import { saveSelectedTenant } from '../tenant';
import { fetchSession, loadCachedMe, membershipOf, saveCachedMe, sessionUserOf, type SessionUser } from '../user';
import { IDLE, type AuthStore, type SessionState } from './state';

const ready = (me: SessionUser): SessionState => ({ status: 'ready', me, choices: me.memberships.map(membershipOf) });

export type SessionLoader = ReturnType<typeof createSessionLoader>;

export function createSessionLoader(store: AuthStore) {
  let latest = 0;
  let newest = Promise.resolve(true);

  async function showCopy(isLatest: () => boolean) {
    const { tenant, session } = store.get();
    if (session.me && (!tenant || session.me.tenantId === tenant.tid)) return;
    store.patch({ session: { ...IDLE, status: 'loading' } });
    const copy = await loadCachedMe();
    if (isLatest() && copy && copy.tenantId === tenant?.tid) store.patch({ session: ready(copy) });
  }

  /** Takes the school from the service's reply too: it may have had to choose one. */
  function adopt(me: SessionUser) {
    const { tenant } = store.get();
    const adopted = tenant?.tid === me.tenantId ? tenant : { sub: me.subdomain, tid: me.tenantId };
    store.patch({ session: ready(me), tenant: adopted });
    void saveCachedMe(me);
    if (adopted !== tenant) void saveSelectedTenant(adopted);
  }

  function fail(failure: unknown) {
    console.warn('[auth] pobranie sesji nie powiodło się', failure);
    const { tenant, session } = store.get();
    const holdsSession = session.me !== null && (!tenant || session.me.tenantId === tenant.tid);
    switch (classifySessionFailure(failure, { hasTenant: tenant !== null, holdsSession })) {
      case 'ambiguous':
        store.patch({ session: { ...IDLE, status: 'ambiguous', choices: choicesOf(failure) } });
        break;
      case 'none':
        store.patch({ session: { ...IDLE, status: 'none' } });
        break;
      case 'reselect':
        store.patch({ tenant: null, session: IDLE });
        void saveSelectedTenant(null);
        void restWork().then(load);
        break;
      case 'error':
        store.patch({ session: { ...IDLE, status: 'error', failure: describeSessionFailure(failure) } });
        break;
      case 'ignore':
    }
  }

  async function read(): Promise<boolean> {
    const { tokens, leaving } = store.get();
    if (leaving) return true;
    const own = ++latest;
    const isLatest = () => own === latest;
    if (!tokens) return true;
    await showCopy(isLatest);
    if (!isLatest()) return newest;
    try {
      const me = sessionUserOf(await fetchSession(store.get().tenant?.sub ?? null));
      if (isLatest()) await takeOver(me);
      if (!isLatest()) return newest;
      adopt(me);
      return true;
    } catch (failure) {
      if (!isLatest()) return newest;
      fail(failure);
      return false;
    }
  }

  /**
   * Starts anew whenever the person, the school or the wish to reload changes; only the latest load counts. Gives false
   * when the account could not be read.
   */
  function load(): Promise<boolean> {
    newest = read();
    return newest;
  }

  /** Drops what is loaded, and the load that still runs. */
  function forget() {
    latest++;
    newest = Promise.resolve(true);
    store.patch({ session: IDLE });
  }

  return { load, forget };
}
