import { expect, test, vi } from 'vitest';
import { createRefreshRequester, parseTokenResponse, type RequesterOptions } from './token-request';

const NOW = 1_000_000;
const ok = (tokens: object) => ({ kind: 'ok', tokens });

test.each([
  [
    'a full reply',
    200,
    { access_token: 'a', refresh_token: 'r2', id_token: 'i', expires_in: 300 },
    ok({ accessToken: 'a', refreshToken: 'r2', idToken: 'i', expiresAt: NOW + 300_000 }),
  ],
  [
    'no new refresh token, and a life that is no number',
    200,
    { access_token: 'a', refresh_token: '', expires_in: '3600' },
    ok({ accessToken: 'a', refreshToken: 'r1', expiresAt: NOW + 60_000 }),
  ],
  ['no access token', 200, { refresh_token: 'r2' }, { kind: 'transient', reason: 'empty_token_response' }],
  ['a page instead of JSON', 200, '<html>', { kind: 'transient', reason: 'empty_token_response' }],
  ['a refusal', 400, { error: 'invalid_grant' }, { kind: 'invalid', reason: 'invalid_grant' }],
  [
    'a refusal that says why',
    401,
    { error: 'invalid_grant', error_description: 'Token is not active' },
    { kind: 'invalid', reason: 'Token is not active' },
  ],
  [
    'a mistake of the request',
    400,
    { error: 'invalid_request' },
    { kind: 'transient', reason: 'http_400 invalid_request' },
  ],
  [
    'a refusal under another status',
    403,
    { error: 'invalid_grant' },
    { kind: 'transient', reason: 'http_403 invalid_grant' },
  ],
  ['a broken issuer', 503, null, { kind: 'transient', reason: 'http_503' }],
])('%s', (_, status, body, outcome) => expect(parseTokenResponse(status, body, 'r1', NOW)).toEqual(outcome));

const refreshWith = (fetch: RequesterOptions['fetch']) =>
  createRefreshRequester({ fetch, tokenEndpoint: 'https://id.test/token', clientId: 'the app' })('r/1');

test('asks with a form', async () => {
  const fetch = vi.fn<RequesterOptions['fetch']>(async () => new Response('{"access_token":"a"}'));
  expect(await refreshWith(fetch)).toMatchObject({ kind: 'ok', tokens: { accessToken: 'a', refreshToken: 'r/1' } });
  expect(fetch.mock.lastCall).toEqual([
    'https://id.test/token',
    expect.objectContaining({
      method: 'POST',
      body: 'grant_type=refresh_token&client_id=the%20app&refresh_token=r%2F1',
    }),
  ]);
});

const stalled = (_: string, { signal }: RequestInit) =>
  new Promise<never>((_resolve, reject) => signal!.addEventListener('abort', () => reject(new Error('Aborted'))));

test('an issuer that does not reply, or stops within its reply, is given up after 15 s', async () => {
  vi.useFakeTimers();
  const results = Promise.all([
    refreshWith(stalled),
    refreshWith(async (url, init) => ({ status: 200, text: () => stalled(url, init) }) as unknown as Response),
    refreshWith(() => Promise.reject(new TypeError('Network request failed'))),
  ]);
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  expect((await results).map((result) => 'reason' in result && result.reason)).toEqual([
    'timeout',
    'timeout',
    'Network request failed',
  ]);
});
