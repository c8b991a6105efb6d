import { queryClient } from '#/api/cache';
import { SESSION_EXPIRED_MESSAGE } from '#/api/error-text';
import { beginStay, endStay } from '#/api/stay';
import { forgetLearnWebUrl } from '#/learning/web-address';
import { restWork } from '../leave';
import type { AuthStore } from './state';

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
