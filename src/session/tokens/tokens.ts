// The app's one token set: where it is kept, and the issuer that it comes from.

import { parseBody } from '#/api/problems';
import { withTimeLimit } from '#/api/requests/time-limit';
import { traced } from '#/api/requests/trace';
import { secureStorage } from '#/platform/storage/secret';
import { oneTabAtATime } from '#/platform/window/browser-tabs';
import { env } from '../env';
import { createMark } from '../mark';
import { createTokenManager } from './token-manager';
import {
  createRefreshRequester,
  createTokenRequester,
  formRequest,
  type RequesterOptions,
  type TokenSet,
} from './token-request';

const TOKEN_KEY = 'pelvan.tokens';

/** From the first moment of a sign-out the set is kept in memory only. */
let leaving: { tokens: TokenSet | null } | null = null;

async function load(): Promise<TokenSet | null> {
  if (leaving) return leaving.tokens;
  const stored = parseBody(await secureStorage.get(TOKEN_KEY)) as Partial<TokenSet> | string | null;
  return typeof stored === 'object' && stored?.accessToken ? (stored as TokenSet) : null;
}

const tokenStorage = {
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

const LOGOUT_LIMIT_MS = 5000;

const { issuer, clientId } = env.oidc;
const endpoint = (name: string) => `${issuer}/protocol/openid-connect/${name}`;

export const oidcEndpoints = {
  authorizationEndpoint: endpoint('auth'),
  tokenEndpoint: endpoint('token'),
  revocationEndpoint: endpoint('revoke'),
  endSessionEndpoint: endpoint('logout'),
};

const requester: RequesterOptions = {
  fetch: (url, init) => traced('POST', url, () => fetch(url, init)),
  tokenEndpoint: oidcEndpoints.tokenEndpoint,
  clientId,
};

/** Trades the code of a finished sign-in for tokens. */
export const exchangeCode = (code: string, codeVerifier: string, redirectUri: string) =>
  createTokenRequester(requester)('authorization_code', {
    code,
    redirect_uri: redirectUri,
    code_verifier: codeVerifier,
  });

/**
 * Somebody has signed out, and the issuer has not confirmed it: its page would let the next person in as the one
 * before, without a password. So it has to ask who they are.
 */
export const mustAskWho = createMark('pelvan.sign-in.ask');

/** Ends the sign-in at the issuer too. Whether or not that works, the device forgets its tokens. */
export async function revokeSession(tokens: TokenSet | null): Promise<void> {
  if (!tokens?.refreshToken) return;
  const form = formRequest({ client_id: clientId, refresh_token: tokens.refreshToken });
  const { ok } = await withTimeLimit(LOGOUT_LIMIT_MS, (signal) =>
    fetch(oidcEndpoints.endSessionEndpoint, { ...form, signal }),
  );
  if (ok) await mustAskWho.clear();
}

export const tokenManager = createTokenManager({
  ...tokenStorage,
  requestRefresh: createRefreshRequester(requester),
  exclusively: oneTabAtATime,
});

/** For the home-screen widgets, which run without a screen. */
export async function getValidStoredTokens(): Promise<TokenSet | 'none' | 'expired' | 'offline'> {
  const result = await tokenManager.getValid();
  if (result.kind === 'ok') return result.tokens;
  if (result.kind === 'none') return 'none';
  return result.kind === 'invalid' ? 'expired' : 'offline';
}
