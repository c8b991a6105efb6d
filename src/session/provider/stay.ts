import { queryClient } from '#/api/cache/cache';
import { beginStay, endStay } from '#/api/stay';
import type { AuthStore } from './state';

/** Gives each person in each school a stay of their own, and an empty cache. */
export function followStay(store: AuthStore) {
  let place: string | undefined;
  return store.subscribe(() => {
    const { tokens, tenant } = store.get();
    const next = tokens ? tenant?.tid : undefined;
    if (next === place) return;
    place = next;
    endStay();
    // At the beginning too: what was refused at the end may have put back what it had shown early.
    queryClient.clear();
    if (next) beginStay();
  });
}
