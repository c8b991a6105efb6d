import { createHash, randomBytes } from 'node:crypto';
import type { AccountName } from '../people/people.ts';

export type Tokens = { access_token: string; refresh_token: string; id_token: string; expires_in: number };

const client_id = 'school-app';
const redirect_uri = 'pelvan2://auth/callback';

/** What a person does in the browser that an app has opened: gives the address that leads back to the app. */
export async function passSignInPage(page: string, person: AccountName): Promise<URL> {
  const cookies = new Map<string, string>();
  let url = new URL(page);
  let init: RequestInit = {};
  while (url.protocol.startsWith('http')) {
    const headers = { Cookie: [...cookies].map((pair) => pair.join('=')).join('; ') };
    const reply = await fetch(url, { ...init, redirect: 'manual', headers });
    if (reply.status >= 400) throw new Error(`The sign-in page answered ${reply.status}: ${await reply.text()}`);
    for (const cookie of reply.headers.getSetCookie()) {
      const [, name = '', value = ''] = /^([^=]+)=([^;]*)/.exec(cookie) ?? [];
      cookies.set(name, value);
    }
    const next = reply.headers.get('Location');
    // What leads nowhere is the page itself.
    init = next ? {} : { method: 'POST', body: new URLSearchParams({ person }) };
    url = new URL(next ?? url, url);
  }
  return url;
}

/** Signs a person in as the app would, without a browser: for tests that only need a token. */
export async function signIn(issuer: string, person: AccountName): Promise<Tokens> {
  const endpoints = `${issuer}/protocol/openid-connect`;
  const code_verifier = randomBytes(32).toString('base64url');

  const request = new URLSearchParams({
    client_id,
    redirect_uri,
    response_type: 'code',
    scope: 'openid profile email offline_access',
    code_challenge: createHash('sha256').update(code_verifier).digest('base64url'),
    code_challenge_method: 'S256',
  });
  const callback = await passSignInPage(`${endpoints}/auth?${request}`, person);
  const code = callback.searchParams.get('code') ?? '';

  const reply = await fetch(`${endpoints}/token`, {
    method: 'POST',
    body: new URLSearchParams({ grant_type: 'authorization_code', client_id, redirect_uri, code, code_verifier }),
  });
  if (!reply.ok) throw new Error(`Signing in as ${person} failed: ${await reply.text()}`);
  return (await reply.json()) as Tokens;
}
