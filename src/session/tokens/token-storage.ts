// Where the token set is kept: on the device, and from the first moment of a sign-out only in memory.

import { parseBody } from '#/api/problems';
import { secureStorage } from '#/platform/storage/secret';
import type { TokenSet } from './token-request';

const TOKEN_KEY = 'pelvan.tokens';

let leaving: { tokens: TokenSet | null } | null = null;

async function load(): Promise<TokenSet | null> {
  if (leaving) return leaving.tokens;
  const stored = parseBody(await secureStorage.get(TOKEN_KEY)) as Partial<TokenSet> | string | null;
  return typeof stored === 'object' && stored?.accessToken ? (stored as TokenSet) : null;
}

export const tokenStorage = {
  load,
  save: async (tokens: TokenSet) => {
    if (leaving) leaving.tokens = tokens;
    else await secureStorage.set(TOKEN_KEY, JSON.stringify(tokens));
  },
  remove: async () => {
    leaving = null;
    await secureStorage.remove(TOKEN_KEY);
  },
};

/**
 * Whoever starts the app from now on finds nobody signed in. The last calls of the one who leaves still get their
 * tokens, renewed where needed, until these are removed. Never fails.
 */
export async function takeTokensOffDevice(held: TokenSet): Promise<void> {
  leaving = { tokens: (await load().catch(() => null)) ?? held };
  await secureStorage.remove(TOKEN_KEY).catch(() => {});
}
