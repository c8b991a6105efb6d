// The app's one token set, and the issuer that it comes from.

import { withTimeLimit } from '#/api/requests/time-limit';
import { traced } from '#/api/requests/trace';
import { oneTabAtATime } from '#/platform/window/tabs';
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
import { tokenStorage } from './token-storage';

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
 * Somebody has signed out, and the issuer has not confirmed it: its page would let the next person in as the one before,
 * without a password. So it has to ask who they are.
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
