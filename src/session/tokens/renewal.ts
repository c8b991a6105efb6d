// Holds the tokens that the app works with, and renews them before they end.

import { onlineManager } from '@tanstack/react-query';
import { onForeground } from '#/platform/app-state';
import { MAX_TIMER_MS } from '#/platform/clock';
import type { AuthStore } from '../provider/state';
import { isFresh, REFRESH_MARGIN_MS, retryDelayMs, type TokenResult } from './token-manager';
import type { TokenSet } from './token-request';
import { tokenManager } from './tokens';

const SOONEST_MS = 5000;

/** How long to wait before the next renewal; null when there is nothing to renew. */
function renewalDelay(tokens: TokenSet | null, retries: number, now: number): number | null {
  if (!tokens?.refreshToken) return null;
  if (retries > 0) return retryDelayMs(retries - 1);
  return Math.min(Math.max(SOONEST_MS, tokens.expiresAt - now - REFRESH_MARGIN_MS), MAX_TIMER_MS);
}

export type Renewal = ReturnType<typeof createRenewal>;

export function createRenewal(store: AuthStore, on: { signedIn: () => void; signedOut: () => void }) {
  let running = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** The access tokens that the person who is signed in has had. */
  const ownTokens = new Set<string>();

  function arm() {
    clearTimeout(timer);
    const { tokens, retries } = store.get();
    const delay = renewalDelay(tokens, retries, Date.now());
    if (running && delay !== null) timer = setTimeout(() => void onTime(), delay);
  }

  /** Takes the tokens over; null means that nobody is signed in any more. */
  function hold(tokens: TokenSet | null) {
    const wasSignedIn = store.get().tokens !== null;
    store.patch({ tokens, retries: 0 });
    arm();
    if (tokens) ownTokens.add(tokens.accessToken);
    else ownTokens.clear();
    if (!tokens) on.signedOut();
    else if (!wasSignedIn) on.signedIn();
  }

  function tryLater(retries = Math.max(1, store.get().retries)) {
    store.patch({ retries });
    arm();
  }

  /** Acts on an outcome of the token manager; gives the access token, if there is one to use. */
  function take(result: TokenResult, retries?: number): string | null {
    const { tokens: held, retries: failures } = store.get();
    if (result.kind === 'transient') tryLater(retries);
    // Another tab or a widget may have signed out, or renewed the tokens, without a word to this manager's listeners.
    if (result.kind === 'none' && held) hold(null);
    if (result.kind !== 'ok') return null;
    // The same tokens end the retries too: they were good all along.
    if (result.tokens.accessToken !== held?.accessToken || failures > 0) hold(result.tokens);
    return result.tokens.accessToken;
  }

  async function onTime() {
    const { retries } = store.get();
    take(await tokenManager.getValid(), retries + 1);
    arm();
  }

  const renew = async () => take(await tokenManager.getValid());

  /** Timers may stand still while the phone sleeps, and renewals fail while it is offline. */
  function check() {
    const { tokens } = store.get();
    if (tokens && !isFresh(tokens, Date.now())) void renew();
    else arm();
  }

  function start() {
    running = true;
    const stops = [
      tokenManager.subscribe(hold),
      onForeground(check),
      onlineManager.subscribe((online) => {
        if (online) check();
      }),
    ];
    return () => {
      running = false;
      clearTimeout(timer);
      stops.forEach((stop) => stop());
    };
  }

  return {
    start,
    hold,
    renew,
    tryLater,
    refresh: async () => take(await tokenManager.refresh({ force: true })),
    /**
     * Replaces an access token that the service refused. It fails while the issuer can't be asked: the session may well
     * be good, so the call that waits must read as one without a connection and not as an ended session.
     */
    replace: async (staleAccessToken?: string | null) => {
      // A call of somebody who has signed out must not go out again in the name of the next person.
      if (staleAccessToken && !ownTokens.has(staleAccessToken)) return null;
      const result = await tokenManager.refresh(staleAccessToken ? { staleAccessToken } : { force: true });
      const accessToken = take(result);
      if (result.kind === 'transient') throw new Error(`Token renewal failed: ${result.reason}`);
      return accessToken;
    },
  };
}
