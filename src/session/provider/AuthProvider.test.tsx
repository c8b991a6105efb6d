/*
 * Drives the provider through starts, renewals, sign-ins, changes of school and sign-outs, with
 * storage, push, the sign-in page and `fetch` replaced and the clock faked. Tests fill `device`
 * with what an earlier run left, set the answers in `replies`, open the provider and move time on
 * by hand. They check what `useAuth` shows, what was sent and what stays on the device. `replies`,
 * `sent` and `device` begin anew before each test.
 */
import { QueryClientProvider, useMutation } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from '#/api/cache';
import { appClient, call } from '#/api/client';
import { unsent } from '#/api/unsent';
import { useWriteRunner } from '#/api/write';
import { notices, showNotice } from '#/ui/notices';
import { useAuth } from '../auth';
import { AuthProvider } from './AuthProvider';

/**
 * Hoisted, because `vi.mock` factories run before the module's own constants exist. One map backs
 * both the secure and the plain storage, so a look at `device` covers what is kept in either.
 */
const device = vi.hoisted(() => new Map<string, string>());
const keptIn = vi.hoisted(() => (entries: Map<string, string>) => ({
  get: async (key: string) => entries.get(key) ?? null,
  set: async (key: string, value: string) => void entries.set(key, value),
  remove: async (key: string) => void entries.delete(key),
}));
vi.mock('#/platform/storage/secret', () => ({ secureStorage: keptIn(device) }));
vi.mock('#/platform/storage/storage', () => ({ storage: keptIn(device) }));
vi.mock('#/platform/build-config', () => ({
  appVersion: '1',
  buildConfig: { apex: 'szkola.test', oidc: { issuer: 'https://id.test', clientId: 'app' } },
}));
vi.mock('#/platform/system/push', () => ({
  canReceivePush: true,
  pushPermission: async () => ({ granted: true }),
  devicePushToken: async () => 'phone',
  dropPushToken: async () => {},
  clearTray: async () => {},
  forgetTap: async () => {},
}));
vi.mock('#/platform/system/sign-in-page', () => ({
  createSignInPage: () => ({
    prepare: () => {},
    open: async () => ({ kind: 'code', code: 'zofia', codeVerifier: 'v', redirectUri: 'app://back' }),
    resume: async () => ({ kind: 'closed' }),
  }),
}));

const SOWA = { sub: 'sowa', tid: 't-sowa' };
const LIS = { sub: 'lis', tid: 't-lis' };
/**
 * The name serves as the id as well, so another name is another person. With no memberships,
 * signing out falls back on the school at hand.
 */
const userOf = (name: string, { sub, tid } = SOWA) => ({
  userId: name,
  tenantId: tid,
  subdomain: sub,
  roles: ['STUDENT'],
  email: '',
  fullName: name,
  memberships: [],
});

/** Replies of the school and the issuer, by the end of the address. */
let replies: Record<string, (request: { headers: Headers; body?: string }) => Response | Promise<Response>>;
let sent: string[];
const renewals = () => sent.filter((path) => path === '/token').length;
/**
 * `expires_in` is in seconds, while `expiresIn` below is in milliseconds. The refresh token
 * carries the name of its access token, so a test can tell which set was revoked.
 */
const tokens = (accessToken: string, expires_in = 300) =>
  Response.json({ access_token: accessToken, refresh_token: `refresh-${accessToken}`, expires_in });
const refusal = (status: number, code: string) =>
  Response.json({ type: 'about:blank', title: code, code, status }, { status });
const never = () => new Promise<never>(() => {});

/**
 * A negative time leaves tokens that have already ended. The person and the names lie beside them,
 * so tests can check that these go too.
 */
function leftOnDevice(expiresIn: number, name = 'Ewa') {
  const set = { accessToken: 'old', refreshToken: 'refresh-old', expiresAt: Date.now() + expiresIn };
  device.set('pelvan.tokens', JSON.stringify(set));
  device.set('pelvan.tenant', JSON.stringify(SOWA));
  device.set('pelvan.session', JSON.stringify(userOf(name)));
  device.set('pelvan.names', JSON.stringify([['s1', 'Zofia Lipka']]));
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
  device.clear();
  sent = [];
  replies = {
    '/me': () => Response.json({ user: userOf('Ewa') }),
    '/token': () => tokens('new'),
    '/unregister': () => Response.json({}),
    '/logout': never,
  };
  vi.stubGlobal('fetch', (url: string, { headers, body, signal }: RequestInit) => {
    // Takes the last part only: an address ending in `/app/token` gives `/token`. One that ends in
    // a digit or a query matches nothing, and the stub throws.
    const path = /\/[a-z-]+$/.exec(url)![0];
    sent.push(path);
    // Like the real `fetch`, a request fails once its signal is aborted; for a reply that hangs
    // there is no other end.
    const aborted = new Promise<never>((_, reject) =>
      signal!.addEventListener('abort', () => reject(new Error('Aborted'))),
    );
    return Promise.race([replies[path]!({ headers: new Headers(headers), body: body as string }), aborted]);
  });
  // Vitest runs the returned function after the test. Time moves on before the real clock is back,
  // as timers set on the fake one would not fire afterwards.
  return async () => {
    await vi.advanceTimersByTimeAsync(20_000); // whatever still hangs is given up
    vi.useRealTimers();
  };
});

/**
 * Inside `act`, so that React has drawn the changes when this resolves. With 0 it still lets
 * through what is already due.
 */
const pass = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms));

/**
 * Both are functions because a render replaces `result.current`; a value taken early would go
 * stale.
 */
async function open() {
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await pass();
  return { auth: () => result.current, seen: () => result.current.user?.name };
}

/** Holds back the replies of a path until the function that this returns is called. */
function hold(path: string) {
  // A promise runs its executor at once, so `answer` is set before anybody can call it. Requests
  // to the path share one `Response`, whose body can be read once, so this suits a single request.
  let answer: (response: Response) => void;
  const reply = new Promise<Response>((resolve) => (answer = resolve));
  replies[path] = () => reply;
  return async (body: unknown) => {
    answer(Response.json(body));
    await pass();
  };
}

test('a start without a connection shows the person that was here', async () => {
  leftOnDevice(200_000);
  replies['/me'] = () => Promise.reject(new TypeError('Network request failed'));
  const { auth, seen } = await open();
  expect(auth()).toMatchObject({ loading: false, signedIn: true, tenant: SOWA });
  expect(seen()).toBe('Ewa');
});

test('an issuer that hangs holds the start back for 6 s, then it is asked again in time', async () => {
  // The token has already ended, so the start has to wait for a renewal. It still loads at 5.9 s
  // and has gone on by 6.1 s, with Ewa taken from the device's copy, as `/me` accepts only the new
  // token.
  leftOnDevice(-1000);
  replies['/token'] = never;
  replies['/me'] = ({ headers }) =>
    headers.get('Authorization') === 'Bearer new' ? Response.json({ user: userOf('Ewa') }) : refusal(401, 'expired');
  const { auth, seen } = await open();
  await pass(5900);
  expect(auth().loading).toBe(true);
  await pass(200);
  expect(auth().loading).toBe(false);
  expect(seen()).toBe('Ewa');
  replies['/token'] = () => tokens('new');
  await pass(20_000);
  expect(auth().accessToken).toBe('new');
});

test('tokens are renewed a minute before they end, and after a failure 10 s, 20 s … later', async () => {
  leftOnDevice(300_000);
  const { auth } = await open();
  replies['/token'] = () => new Response(null, { status: 503 });
  // The tokens end at 300 s, so the renewal is due at 240 s: none by 239 s, one by 241 s. The next
  // comes 10 s later, by 251 s, and the one after that waits 20 s: still two at 269 s, new tokens
  // by 271 s.
  await pass(239_000);
  expect(renewals()).toBe(0);
  await pass(2000);
  expect(renewals()).toBe(1);
  await pass(10_000);
  expect(renewals()).toBe(2);
  replies['/token'] = () => tokens('new');
  await pass(18_000);
  expect(renewals()).toBe(2);
  await pass(2000);
  expect(auth().accessToken).toBe('new');
});

test('while the issuer is out of reach, a call with an ended token fails like one without a connection', async () => {
  leftOnDevice(200_000);
  const { auth } = await open();
  replies['/lessons'] = () => refusal(401, 'expired');
  replies['/token'] = () => Promise.reject(new TypeError('Network request failed'));
  const pending = call(appClient().GET('/lessons'));
  // The 401 sets off a renewal, which fails for want of a connection. The caller gets that failure
  // instead of the 401, and the person stays signed in.
  await expect(pending).rejects.toMatchObject({ status: 0, code: 'network' });
  expect(auth().signedIn).toBe(true);

  // The tokens at hand are good for some minutes more: one look says so, and the retries end.
  const looks = vi.spyOn(device, 'get');
  await pass(60_000);
  expect(looks).toHaveBeenCalledOnce();
});

test('fifty calls that meet an ended token cause one renewal and are each sent once more', async () => {
  leftOnDevice(200_000);
  const keys: (string | null)[] = [];
  replies['/lessons'] = ({ headers }) => {
    keys.push(headers.get('Idempotency-Key'));
    return headers.get('Authorization') === 'Bearer new' ? Response.json({}) : refusal(401, 'expired');
  };
  await open();
  sent = [];
  const calls = Array.from({ length: 50 }, () => call(appClient().POST('/lessons')));
  await act(() => Promise.all(calls));
  expect(renewals()).toBe(1);
  // 50 calls that go out twice make 100 requests but only 50 keys: the second sending carries the
  // key of the first, so a server can tell that it is the same write.
  expect(keys).toHaveLength(100);
  expect(new Set(keys).size).toBe(50);
});

test('when the issuer has ended the sign-in, the next person never sees the name of the last', async () => {
  leftOnDevice(200_000, 'Ewa');
  const { auth, seen } = await open();
  replies['/token'] = () => Response.json({ error: 'invalid_grant' }, { status: 400 });
  await act(() => auth().refresh());
  expect(auth()).toMatchObject({ signedIn: false, user: null, loading: false });

  replies['/token'] = ({ body }) => tokens(body!.includes('code=zofia') ? 'zofia' : 'nobody');
  // Holding `/me` back opens the gap between new tokens and a new account, where a copy left by
  // Ewa would show.
  const answer = hold('/me');
  await act(() => auth().signIn());
  expect(auth()).toMatchObject({ signedIn: true, accessToken: 'zofia', loading: true, user: null });
  await answer({ user: userOf('Zofia') });
  expect(seen()).toBe('Zofia');
});

/** Each reply of the school comes after that time; the given token is what it was asked with. */
function slowWrites(ms: number) {
  const asked: (string | null)[] = [];
  const reply = ({ headers }: { headers: Headers }) => {
    asked.push(headers.get('Authorization'));
    return new Promise<Response>((resolve) => setTimeout(() => resolve(Response.json({})), ms));
  };
  replies['/time-off'] = reply;
  replies['/duty'] = reply;
  replies['/logout'] = () => new Response(null, { status: 204 });
  return asked;
}

/** A save whose second step goes out even when the first has failed. */
async function saveInTwoSteps() {
  await call(appClient().POST('/time-off')).catch(() => {});
  // `finally` shows the notice even when this step fails, so a save cut off by signing out still
  // tries to show one.
  await call(appClient().POST('/duty')).finally(() => showNotice({ title: 'Zapisano.' }));
}

// At 1 s for each reply both steps are through after about 2 s, within the sign-out, and both
// carry the old token. At 10 s the first is still open when the person is gone by 4 s, and the
// second is not sent.
test.each([
  ['finishes a save that runs', 1000, ['Bearer old', 'Bearer old'], 1],
  ['leaves the second step of a slow save undone', 10_000, ['Bearer old'], 0],
])('signing out %s, and the next person sends and sees nothing of it', async (_, ms, sentAs, saves) => {
  leftOnDevice(200_000);
  const { auth } = await open();
  const asked = slowWrites(ms);
  const [done, failed] = [vi.fn(), vi.fn(() => null)];
  const { result } = renderHook(() => useWriteRunner());
  act(() => void result.current.run({ send: saveInTwoSteps, done, failed }));
  void auth().signOut();
  await pass(4000);
  expect(auth().signedIn).toBe(false);
  expect(notices.get()).toBeNull();
  await act(() => auth().signIn());
  expect(auth().accessToken).toBe('new');
  // Long enough for the 10 s replies to come due while the next person is there.
  await pass(30_000);
  expect(asked).toEqual(sentAs);
  expect(done).toHaveBeenCalledTimes(saves);
  expect(failed).not.toHaveBeenCalled();
  expect(notices.get()).toBeNull();
});

test('a reply that comes after the change of school is in nobody’s cache', async () => {
  leftOnDevice(200_000);
  const { auth } = await open();
  slowWrites(10_000);
  const compose = renderHook(
    () =>
      useMutation({
        mutationFn: () => call(appClient().POST('/duty')),
        // Runs on failure too, so the cache is written to whether the call is answered or cut off.
        // 30 s later, well past the 10 s reply, nothing of it may be there.
        onSettled: () => queryClient.setQueryData(['brief'], 'Zofia nie umie ułamków.'),
      }),
    { wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider> },
  );
  act(() => compose.result.current.mutate());
  replies['/me'] = () => Response.json({ user: userOf('Ewa u Lisa', LIS) });
  void auth().selectTenant(LIS);
  await pass(30_000);
  expect(auth()).toMatchObject({ tenant: LIS, leaving: false });
  expect(queryClient.getQueryData(['brief'])).toBeUndefined();
});

test('a code that brings no tokens is told, and the next try clears that', async () => {
  const { auth } = await open();
  replies['/token'] = () => Response.json({});
  await act(() => auth().signIn());
  expect(auth()).toMatchObject({
    signedIn: false,
    signInError: 'Nie udało się zalogować. Sprawdź połączenie i spróbuj ponownie.',
  });
  replies['/token'] = () => tokens('new');
  await act(() => auth().signIn());
  expect(auth()).toMatchObject({ signedIn: true, signInError: null, tenant: SOWA });
  expect(sent.filter((path) => path === '/me')).toHaveLength(1);
});

test('a school that the account has left is forgotten, and the server names another', async () => {
  leftOnDevice(200_000);
  // With the tenant header the school refuses, and without it the reply names Lis. The loader has
  // to drop the kept school and load a second time to get an account.
  replies['/me'] = ({ headers }) =>
    headers.get('X-Pelvan-Tenant')
      ? refusal(403, 'tenant_host_mismatch')
      : Response.json({ user: userOf('Ewa u Lisa', LIS) });
  const { auth, seen } = await open();
  expect(auth().tenant).toEqual(LIS);
  expect(seen()).toBe('Ewa u Lisa');
  expect(JSON.parse(device.get('pelvan.tenant')!)).toEqual(LIS);
});

test('changing the school shows nobody until the new one has replied', async () => {
  leftOnDevice(200_000);
  const { auth } = await open();
  const answer = hold('/me');
  void auth().selectTenant(LIS);
  await pass();
  expect(auth()).toMatchObject({ loading: true, user: null, tenant: LIS });
  await answer({ user: userOf('Ewa u Lisa', LIS) });
  expect(auth().user).toMatchObject({ name: 'Ewa u Lisa', initials: 'EL', isStaff: false });
});

test('signing out forgets the tokens first, and yet the last calls go out with good ones', async () => {
  leftOnDevice(200_000);
  const { auth } = await open();
  const askedWith: (string | null)[] = [];
  replies['/unregister'] = async ({ headers }) => {
    askedWith.push(headers.get('Authorization'));
    expect(device.has('pelvan.tokens')).toBe(false);
    // The first call is refused to force a renewal in the middle of the sign-out, when the tokens
    // are already off the device.
    return askedWith.length === 1 ? refusal(401, 'expired') : Response.json({});
  };
  const ended = vi.fn<(body?: string) => void>();
  replies['/logout'] = ({ body }) => {
    ended(body);
    return new Response(null, { status: 204 });
  };
  void auth().signOut();
  await pass();
  expect(askedWith).toEqual(['Bearer old', 'Bearer new']);
  // The set renewed on the way is the one revoked, not the one held when signing out began.
  expect(ended).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('refresh_token=refresh-new'));
  expect(auth().signedIn).toBe(false);
  // Even the mark to ask who signs in is gone, because the issuer confirmed with a 204.
  expect(device.size).toBe(0);
});

test('signing out leaves nothing behind; an issuer that has not confirmed it has to ask who comes next', async () => {
  leftOnDevice(200_000);
  const { auth } = await open();
  void auth().signOut();
  // `/logout` hangs here, and the sign-out gives up on it after 5 s: still leaving at 4.9 s, done
  // at 5 s.
  await pass(4900);
  expect(auth()).toMatchObject({ signedIn: true, leaving: true });
  await pass(100);
  expect(auth()).toMatchObject({ signedIn: false, leaving: false, tenant: null, user: null });
  // This mark outlives the sign-out and goes with the next sign-in that succeeds.
  expect([...device.keys()]).toEqual(['pelvan.sign-in.ask']);
  await act(() => auth().signIn());
  expect(device.has('pelvan.sign-in.ask')).toBe(false);
});

test.each([
  ['the same person', 'Ewa', 'Halo'],
  ['somebody else', 'Zofia', undefined],
])('what waits after a session that ended by itself is kept for %s', async (_, next, text) => {
  leftOnDevice(200_000);
  const { auth, seen } = await open();
  await unsent.restore({ uid: 'Ewa', tid: SOWA.tid });
  unsent.set('message/kacper', 'Halo');
  replies['/token'] = () => Response.json({ error: 'invalid_grant' }, { status: 400 });
  await act(() => auth().refresh());
  expect(auth()).toMatchObject({ signedIn: false, signInError: 'Sesja wygasła. Zaloguj się ponownie.' });
  expect(unsent.get('message/kacper')).toBeUndefined();
  expect([device.has('pelvan.session'), device.has('pelvan.names')]).toEqual([false, false]);

  replies['/token'] = () => tokens('new');
  replies['/me'] = () => Response.json({ user: userOf(next) });
  await act(() => auth().signIn());
  await pass();
  expect(seen()).toBe(next);
  // For Ewa the stored work survives the sign-in. For Zofia it is already wiped before `restore`
  // asks for hers, so the text cannot turn up under her name.
  expect(device.has('unsent-work')).toBe(text !== undefined);
  await unsent.restore({ uid: next, tid: SOWA.tid });
  expect(unsent.get('message/kacper')).toBe(text);
});
