import { generateKeyPairSync } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import type { RequestListener } from 'node:http';
import { text } from 'node:stream/consumers';
import { Provider, interactionPolicy, type Adapter, type AdapterPayload } from 'oidc-provider';
import { onReset } from '../base/state.ts';
import { accounts, emailOf, isAccount, type AccountName } from '../people/people.ts';
import { signInPage } from './sign-in-page.ts';

const scope = 'openid profile email offline_access';
const endpoint = (name: string) => `/protocol/openid-connect/${name}`;

const ACCESS_TOKEN_SECONDS = 300;
let accessTokenSeconds = ACCESS_TOKEN_SECONDS;
onReset(() => {
  accessTokenSeconds = ACCESS_TOKEN_SECONDS;
});
export const setAccessTokenLife = (seconds: number) => {
  accessTokenSeconds = seconds;
};

// The package's own memory store drops the oldest beyond 1000 entries, so a long run would lose sign-ins.
function memory(file?: string) {
  type Entry = [key: string, item: AdapterPayload & { until: number }];
  const store = new Map(file && existsSync(file) ? (JSON.parse(readFileSync(file, 'utf8')) as Entry[]) : []);
  if (file) process.on('exit', () => writeFileSync(file, JSON.stringify([...store])));
  const adapter = (kind: string): Adapter => {
    const find = async (id: string) => {
      const found = store.get(`${kind} ${id}`);
      return found && found.until > Date.now() ? found : undefined;
    };
    const drop = (matches: (item: AdapterPayload) => boolean) => {
      for (const [key, item] of store) if (key.startsWith(`${kind} `) && matches(item)) store.delete(key);
    };
    return {
      find,
      upsert: async (id, item, seconds = 86400) =>
        void store.set(`${kind} ${id}`, { ...item, until: Date.now() + seconds * 1000 }),
      findByUid: async (uid) => [...store].find(([key, item]) => key.startsWith(`${kind} `) && item.uid === uid)?.[1],
      findByUserCode: async () => undefined,
      consume: async (id) => void Object.assign((await find(id)) ?? {}, { consumed: true }),
      destroy: async (id) => void store.delete(`${kind} ${id}`),
      revokeByGrantId: async (grantId) => drop((item) => item.grantId === grantId),
    };
  };
  return {
    adapter,
    expireAccessTokens: () => {
      for (const key of store.keys()) if (key.startsWith('AccessToken ')) store.delete(key);
    },
  };
}

/** With a file for the sign-ins, people stay signed in when the school starts anew. */
export function createIssuer(issuer: string, signIns?: string) {
  const mount = new URL(issuer).pathname;
  const { adapter, expireAccessTokens } = memory(signIns);
  const policy = interactionPolicy.base();
  policy.remove('consent');

  const provider: Provider = new Provider(issuer, {
    adapter,
    jwks: { keys: [generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey.export({ format: 'jwk' })] },
    cookies: { keys: ['demo'] },
    clients: [
      {
        client_id: 'school-app',
        application_type: 'native', // allows the app's own scheme, and any port on a loopback address
        token_endpoint_auth_method: 'none',
        grant_types: ['authorization_code', 'refresh_token'],
        response_types: ['code'],
        id_token_signed_response_alg: 'ES256',
        redirect_uris: ['http://127.0.0.1/auth/callback', 'http://localhost/auth/callback', 'pelvan2://auth/callback'],
      },
    ],
    clientBasedCORS: () => true,
    routes: {
      authorization: endpoint('auth'),
      token: endpoint('token'),
      revocation: endpoint('revoke'),
      jwks: endpoint('certs'),
      userinfo: endpoint('userinfo'),
    },
    features: {
      devInteractions: { enabled: false },
      rpInitiatedLogout: { enabled: false },
      revocation: { enabled: true, allowedPolicy: (_ctx, client, token) => token.clientId === client.clientId },
    },
    scopes: scope.split(' '),
    claims: { openid: ['sub'], profile: ['name'], email: ['email'] },
    conformIdTokenClaims: false, // name and email belong in the id_token too
    clockTolerance: 0, // 15 by default: a token would work 15 s longer than promised
    ttl: {
      AccessToken: () => accessTokenSeconds,
      Grant: 30 * 86400,
      IdToken: 3600,
      Interaction: 3600,
      RefreshToken: 30 * 86400,
      Session: 30 * 86400,
    },
    // offline_access is dropped from a request without prompt=consent, so these don't look for it
    issueRefreshToken: () => true,
    expiresWithSession: () => false,
    interactions: { policy, url: (_ctx, { uid }) => `${mount}/login/${uid}` },
    findAccount: (_ctx, id) => {
      if (!isAccount(id)) return undefined;
      return { accountId: id, claims: () => ({ sub: id, name: accounts[id], email: emailOf(id) }) };
    },
    async loadExistingGrant({ oidc }) {
      // granted without a consent page
      const grant = new provider.Grant({ clientId: oidc.client!.clientId, accountId: oidc.session!.accountId! });
      grant.addOIDCScope(scope);
      await grant.save();
      return grant;
    },
    renderError: (ctx, out) => {
      ctx.body = JSON.stringify(out);
    },
  });

  provider.use(async (ctx, next) => {
    if (ctx.path.startsWith('/login/') && ctx.method === 'GET') ctx.body = signInPage();
    else if (ctx.path.startsWith('/login/')) {
      const accountId = new URLSearchParams(await text(ctx.req)).get('person');
      const result = isAccount(accountId) ? { login: { accountId } } : { error: 'access_denied' };
      ctx.redirect(await provider.interactionResult(ctx.req, ctx.res, result));
    } else if (ctx.path === endpoint('logout')) {
      const form = new URLSearchParams(await text(ctx.req));
      const token = await provider.RefreshToken.find(form.get('refresh_token') ?? '');
      if (token?.grantId && token.clientId === form.get('client_id')) {
        await provider.AccessToken.revokeByGrantId(token.grantId);
        await provider.RefreshToken.revokeByGrantId(token.grantId);
        await (await provider.Session.findByUid(token.sessionUid ?? ''))?.destroy();
      }
      ctx.set('Access-Control-Allow-Origin', '*');
      ctx.status = 204;
    } else await next();
  });

  const callback = provider.callback();
  const listener: RequestListener = (request, response) => {
    Object.assign(request, { originalUrl: request.url }); // the package finds its own addresses by this
    request.url = request.url!.slice(mount.length);
    void callback(request, response);
  };
  const accountOf = async (accessToken: string): Promise<AccountName | undefined> => {
    const name = (await provider.AccessToken.find(accessToken))?.accountId;
    return isAccount(name) ? name : undefined;
  };
  return { listener, accountOf, expireAccessTokens };
}
