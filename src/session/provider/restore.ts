import { waitAtMost } from '#/api/requests/time-limit';
import { loadNames } from '../people/names';
import { loadSelectedTenant } from '../tenant';
import type { Renewal } from '../tokens/renewal';
import { isFresh } from '../tokens/token-manager';
import type { TokenSet } from '../tokens/token-request';
import { tokenManager } from '../tokens/tokens';
import { resumeSignIn } from './sign-in';
import { expire, type AuthStore } from './state';

const READ_TRIES = 3;
const READ_PAUSE_MS = 300;
const RENEWAL_LIMIT_MS = 6000;

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The device's secure storage can fail for a moment after a start. */
async function readTokens(): Promise<TokenSet | null> {
  for (let attempt = 1; attempt <= READ_TRIES; attempt++) {
    try {
      return await tokenManager.peek();
    } catch {
      await wait(READ_PAUSE_MS * attempt);
    }
  }
  return null;
}

/** Picks up what the last run left. A slow issuer holds the start back only for a while. */
export async function restore(store: AuthStore, renewal: Renewal, isHere: () => boolean): Promise<void> {
  const [tokens, tenant] = await Promise.all([readTokens(), loadSelectedTenant(), loadNames()]);
  if (!isHere()) return;
  store.patch({ tenant });
  if (tokens) renewal.hold(tokens);
  else {
    await resumeSignIn(store);
    // A widget may have met the end of the session while the app was closed.
    if (!store.get().tokens) await expire(store);
  }
  if (tokens && !isFresh(tokens, Date.now())) {
    const accessToken = await waitAtMost(RENEWAL_LIMIT_MS, renewal.renew());
    if (!isHere()) return;
    if (!accessToken) renewal.tryLater();
  }
  store.patch({ restoring: false });
}
