// Keeps the token set on the device and renews it. Storage is the only truth: another holder may have changed the set
// since the last look, so every operation begins by reading it.

import { messageOf } from '#/api/problems';
import { createTurns } from '#/platform/turns';
import type { TokenOutcome, TokenSet } from './token-request';

export type TokenResult =
  | { kind: 'ok'; tokens: TokenSet }
  /** Nothing is stored: nobody is signed in. */
  | { kind: 'none' }
  /** The issuer ended the sign-in. The set is gone and the listeners know. */
  | { kind: 'invalid'; reason: string }
  /** No renewal for now. Nothing was removed; `tokens` is the set in hand, or null when storage cannot be read. */
  | { kind: 'transient'; reason: string; tokens: TokenSet | null };

type Listener = (tokens: TokenSet | null) => void;

type Options = {
  load: () => Promise<TokenSet | null>;
  save: (tokens: TokenSet) => Promise<void>;
  remove: () => Promise<void>;
  requestRefresh: (refreshToken: string) => Promise<TokenOutcome>;
  /** Keeps other holders of the same storage waiting while an operation runs. */
  exclusively?: <T>(run: () => Promise<T>) => Promise<T>;
  now?: () => number;
  marginMs?: number;
};

/** A set this close to its end counts as spent, so that no request leaves with a token that dies on the way. */
export const REFRESH_MARGIN_MS = 60_000;

export const isFresh = ({ expiresAt }: TokenSet, now: number, marginMs = REFRESH_MARGIN_MS) =>
  expiresAt > now + marginMs;

export const retryDelayMs = (attempt: number) => Math.min(300_000, 10_000 * 2 ** Math.max(0, attempt));

export function createTokenManager({
  load,
  save,
  remove,
  requestRefresh,
  exclusively = (run) => run(),
  now = () => Date.now(),
  marginMs = REFRESH_MARGIN_MS,
}: Options) {
  const listeners = new Set<Listener>();
  const inTurn = createTurns();
  /** A renewed set that could not be saved. Its predecessor, still in storage, is spent and would end the sign-in. */
  let unsaved: { tokens: TokenSet; replaces: string } | null = null;
  let asked = 0;
  /** A renewal that failed for now. It counts for all who had asked by then: each try at a silent issuer takes long. */
  let failed: { result: TokenResult; asked: number } | null = null;

  function tell(tokens: TokenSet | null) {
    for (const listener of listeners) {
      try {
        listener(tokens);
      } catch {
        // One listener's trouble is not the others'.
      }
    }
  }

  async function keep(tokens: TokenSet, replaces: string) {
    const trySave = () =>
      save(tokens).then(
        () => true,
        () => false,
      );
    unsaved = (await trySave()) || (await trySave()) ? null : { tokens, replaces };
  }

  async function read(): Promise<TokenSet | null> {
    const stored = await load().catch((failure: unknown) => {
      throw new Error(`storage_read: ${messageOf(failure)}`);
    });
    if (!unsaved || stored?.accessToken !== unsaved.replaces) {
      unsaved = null;
      return stored;
    }
    const { tokens, replaces } = unsaved;
    await keep(tokens, replaces);
    return tokens;
  }

  async function drop() {
    unsaved = null;
    await remove().catch(() => {});
    tell(null);
  }

  async function rotate(current: TokenSet): Promise<TokenResult> {
    if (!current.refreshToken) {
      await drop();
      return { kind: 'invalid', reason: 'no_refresh_token' };
    }
    let tokens = current;
    let outcome = await requestRefresh(current.refreshToken);
    if (outcome.kind === 'invalid') {
      // Another holder may have spent this refresh token and stored what it got for it.
      const stored = await read().catch(() => null);
      if (stored?.refreshToken && stored.refreshToken !== current.refreshToken) {
        if (isFresh(stored, now(), marginMs)) {
          tell(stored);
          return { kind: 'ok', tokens: stored };
        }
        tokens = stored;
        outcome = await requestRefresh(stored.refreshToken);
      }
    }
    if (outcome.kind === 'transient') return { ...outcome, tokens };
    if (outcome.kind === 'invalid') {
      await drop();
      return outcome;
    }
    await keep(outcome.tokens, unsaved?.replaces ?? tokens.accessToken);
    tell(outcome.tokens);
    return outcome;
  }

  function renewIf(isSpent: (stored: TokenSet) => boolean): Promise<TokenResult> {
    const own = ++asked;
    return inTurn(() =>
      exclusively(async () => {
        let stored: TokenSet | null;
        try {
          stored = await read();
        } catch (failure) {
          return { kind: 'transient', reason: messageOf(failure), tokens: null };
        }
        if (!stored) return { kind: 'none' };
        if (!isSpent(stored)) return { kind: 'ok', tokens: stored };
        if (failed && own <= failed.asked) return failed.result;
        const result = await rotate(stored);
        failed = result.kind === 'transient' ? { result, asked } : null;
        return result;
      }),
    );
  }

  const isStale = (stored: TokenSet) => !isFresh(stored, now(), marginMs);

  return {
    /** What is stored, without asking the issuer. Fails when storage cannot be read. */
    peek: () => inTurn(read),

    /** A set that can be used now, renewed where needed. */
    getValid: () => renewIf(isStale),

    /** Renews the set, unless `staleAccessToken`, which the service refused, has been replaced in the meantime. */
    refresh: ({ force = false, staleAccessToken }: { force?: boolean; staleAccessToken?: string } = {}) =>
      renewIf((stored) => isStale(stored) || (staleAccessToken ? stored.accessToken === staleAccessToken : force)),

    /** Keeps the set of a new sign-in. Fails, and tells nobody, when it cannot be saved. */
    store: (tokens: TokenSet) =>
      inTurn(() =>
        exclusively(async () => {
          await save(tokens);
          unsaved = null;
          tell(tokens);
        }),
      ),

    /** Forgets the set, after a last step that may still use it. Never fails. */
    clear: (before?: (stored: TokenSet | null) => Promise<void>) =>
      inTurn(() =>
        exclusively(async () => {
          if (before) await before(await read().catch(() => null)).catch(() => {});
          await drop();
        }),
      ),

    /** Calls the listener with each new set, and with null when nobody is signed in any more. */
    subscribe: (listener: Listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}
