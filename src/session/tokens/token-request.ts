// What the issuer is asked for tokens, and what its replies mean.

import { isRecord, messageOf, parseBody } from '#/api/problems';
import { query } from '#/api/requests/http';
import { withTimeLimit } from '#/api/requests/time-limit';

export type TokenSet = {
  accessToken: string;
  /** Without it the set cannot be renewed. */
  refreshToken?: string;
  idToken?: string;
  /** Milliseconds since the epoch. */
  expiresAt: number;
};

export type TokenOutcome =
  | { kind: 'ok'; tokens: TokenSet }
  /** The issuer refused the grant for good. */
  | { kind: 'invalid'; reason: string }
  /** It may work later. */
  | { kind: 'transient'; reason: string };

export type RequesterOptions = {
  fetch: (url: string, init: RequestInit) => Promise<Response>;
  tokenEndpoint: string;
  clientId: string;
  timeoutMs?: number;
  now?: () => number;
};

const REQUEST_LIMIT_MS = 15_000;
const DEFAULT_LIFE_S = 60;

export const formRequest = (form: Record<string, string>): RequestInit => ({
  method: 'POST',
  headers: { 'Content-Type': 'application/x-www-form-urlencoded', Accept: 'application/json' },
  body: query(form).slice(1),
});

const textOf = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);

export function parseTokenResponse(
  status: number,
  body: unknown,
  sentRefreshToken: string | undefined,
  now: number,
): TokenOutcome {
  const reply = isRecord(body) ? body : {};
  if (status >= 200 && status < 300) {
    const accessToken = textOf(reply.access_token);
    if (!accessToken) return { kind: 'transient', reason: 'empty_token_response' };
    const seconds = typeof reply.expires_in === 'number' && reply.expires_in > 0 ? reply.expires_in : DEFAULT_LIFE_S;
    const refreshToken = textOf(reply.refresh_token) ?? sentRefreshToken;
    const idToken = textOf(reply.id_token);
    return {
      kind: 'ok',
      tokens: {
        accessToken,
        ...(refreshToken && { refreshToken }),
        ...(idToken && { idToken }),
        expiresAt: now + seconds * 1000,
      },
    };
  }
  const error = textOf(reply.error);
  if ((status === 400 || status === 401) && error === 'invalid_grant')
    return { kind: 'invalid', reason: textOf(reply.error_description) ?? error };
  return { kind: 'transient', reason: `http_${status}${error ? ` ${error}` : ''}` };
}

/** Gives the function that trades a grant for tokens. It never fails. */
export function createTokenRequester({
  fetch,
  tokenEndpoint,
  clientId,
  timeoutMs = REQUEST_LIMIT_MS,
  now = () => Date.now(),
}: RequesterOptions) {
  return (grantType: string, grant: Record<string, string>): Promise<TokenOutcome> =>
    withTimeLimit(timeoutMs, async (signal) => {
      try {
        const form = formRequest({ grant_type: grantType, client_id: clientId, ...grant });
        const response = await fetch(tokenEndpoint, { ...form, signal });
        const body = parseBody(await response.text());
        return parseTokenResponse(response.status, body, grant.refresh_token, now());
      } catch (failure) {
        return { kind: 'transient', reason: signal.aborted ? 'timeout' : messageOf(failure) };
      }
    });
}

export function createRefreshRequester(options: RequesterOptions) {
  const requestTokens = createTokenRequester(options);
  return (refreshToken: string) => requestTokens('refresh_token', { refresh_token: refreshToken });
}
