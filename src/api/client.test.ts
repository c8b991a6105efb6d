import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appClient, call, callList, configureApi, idem, tenantClient } from './client';
import { ApiError } from './problems';
import { query, type HttpRequest } from './requests/http';
import { allPages } from './requests/pages';
import { probeHost, getApiTrace } from './requests/trace';

vi.mock('#/platform/build-config', () => ({ appVersion: '1.2.3' }));

const server = vi.fn<(url: string, request: HttpRequest) => Promise<Response>>();
const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), { status, headers: { 'Content-Type': 'application/json' } });
/** As they were when sent: the same request goes out again with another token. */
let sentHeaders: Headers[] = [];
const reply = (answer: (headers: Headers, request: HttpRequest) => Response | Promise<Response>) =>
  server.mockImplementation(async (_, request) => {
    const headers = new Headers(request.headers);
    sentHeaders.push(headers);
    return answer(headers, request);
  });

/** A session whose token the service no longer accepts. Renewing runs once, however many ask. */
function expiredSession() {
  let token = 'old';
  let renewal: Promise<string> | undefined;
  const renew = vi.fn(async () => (token = 'new'));
  configureApi({
    token: () => token,
    baseUrl: () => 'https://api.school.test/',
    tenantSub: () => 'lingua',
    refresh: async (stale) => (stale === token ? (renewal ??= renew()) : token),
  });
  reply((headers) => (headers.get('Authorization') === 'Bearer new' ? json(200, { ok: true }) : json(401, {})));
  return renew;
}

beforeEach(() => {
  sentHeaders = [];
  server.mockReset();
  vi.stubGlobal('fetch', server);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('before a session there is no host, no token and no school, and a 401 is final', async () => {
  reply(() => json(401, {}));
  await expect(call(appClient().GET('/me'))).rejects.toMatchObject({ status: 401, code: 'blank' });
  expect(server).toHaveBeenCalledOnce();
  expect(server.mock.lastCall?.[0]).toBe('/api/v1/me');
  expect(Object.fromEntries(sentHeaders[0]!)).toEqual({ accept: 'application/json', 'x-client': 'mobile/1.2.3' });
});

test('a write that meets an expired token goes out once more, with the same key and body', async () => {
  const renew = expiredSession();
  const write = appClient().POST('/lessons/{lessonId}/cancel', {
    params: { path: { lessonId: 'a/b' } },
    body: { note: 'ból głowy' },
  });
  expect(await call(write)).toEqual({ ok: true });
  expect(renew).toHaveBeenCalledOnce();
  const url = 'https://api.school.test/api/v1/lessons/a%2Fb/cancel';
  expect(server.mock.calls.map(([address, { body }]) => [address, body])).toEqual([
    [url, '{"note":"ból głowy"}'],
    [url, '{"note":"ból głowy"}'],
  ]);
  const [first, second] = sentHeaders.map((headers) => Object.fromEntries(headers));
  expect(first).toMatchObject({ authorization: 'Bearer old', 'x-pelvan-tenant': 'lingua' });
  expect(first?.['idempotency-key']).toMatch(/^[\da-f-]{36}$/);
  expect(second).toEqual({ ...first, authorization: 'Bearer new' });
  expect(getApiTrace()[0]).toMatchObject({ method: 'POST', url, status: 200 });
});

test('fifty calls that meet an expired token cause one renewal, and each goes out twice with its own key', async () => {
  const renew = expiredSession();
  await Promise.all(
    Array.from({ length: 50 }, (_, index) => call(appClient().POST('/notes', { body: { at: index } }))),
  );
  expect(renew).toHaveBeenCalledOnce();
  expect(server).toHaveBeenCalledTimes(100);
  const writes = server.mock.calls.map(
    ([, { body }], index) => `${body} ${sentHeaders[index]!.get('Idempotency-Key')}`,
  );
  expect(new Set(writes).size).toBe(50);
});

test('a second 401 is final, and so is one that cannot be renewed', async () => {
  configureApi({ token: () => 'old', baseUrl: () => '', tenantSub: () => null, refresh: async () => 'refused too' });
  reply(() => json(401, {}));
  await expect(call(appClient().GET('/me'))).rejects.toMatchObject({ status: 401 });
  expect(server).toHaveBeenCalledTimes(2);
  configureApi({ token: () => 'old', baseUrl: () => '', tenantSub: () => null, refresh: async () => null });
  await expect(call(appClient().GET('/me'))).rejects.toMatchObject({ status: 401 });
  expect(server).toHaveBeenCalledTimes(3);
});

test('a read has no key of its own, and a key of the caller is never replaced', async () => {
  reply(() => new Response(null, { status: 204 }));
  expect(await call(appClient().GET('/lessons'))).toBeUndefined();
  await call(appClient().GET('/lessons', { params: { header: idem('mine') } }));
  await call(tenantClient('gamma').POST('/lessons', { params: { header: idem('mine') } }));
  expect(sentHeaders.map((headers) => headers.get('Idempotency-Key'))).toEqual([null, 'mine', 'mine']);
  expect(sentHeaders.map((headers) => headers.get('X-Pelvan-Tenant'))).toEqual([null, null, 'gamma']);
});

const whenAborted = (signal: AbortSignal | undefined, fail: (reason: unknown) => void) =>
  signal?.addEventListener('abort', () => fail(signal.reason));

test.each([
  ['never answers', (signal) => new Promise<never>((_, fail) => whenAborted(signal, fail))],
  [
    'stalls in the middle of the body',
    (signal) =>
      new Response(new ReadableStream({ start: (body) => whenAborted(signal, (reason) => body.error(reason)) })),
  ],
] satisfies [string, (signal?: AbortSignal) => Response | Promise<Response>][])(
  'a server that %s is given up after 20 s',
  async (_, answer) => {
    vi.useFakeTimers();
    reply((_headers, { signal }) => answer(signal));
    const settled = vi.fn();
    call(appClient().GET('/lessons')).catch(settled);
    await vi.advanceTimersByTimeAsync(19_999);
    expect(settled).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(settled.mock.lastCall?.[0]).toMatchObject({ name: 'ApiError', status: 0, code: 'network' });
    expect(getApiTrace()[0]).toMatchObject({ status: 'Request timed out', ms: 20_000 });
  },
);

test('null in a reply is the same as nothing, at any depth; in a list it keeps its place', async () => {
  reply(() => json(200, { title: null, items: [{ note: null, gaps: [null, 'x'] }] }));
  const answer = await call(appClient().GET('/lessons'));
  expect(answer).toEqual({ items: [{ gaps: [null, 'x'] }] });
});

test.each([
  ['whole', [1, 2], [1, 2]],
  ['as a page', { items: [1], nextCursor: 'b' }, [1]],
  ['as null', null, []],
  ['as a page of null', { items: null }, []],
])('a list comes %s', async (_, body, items) => {
  reply(() => json(200, body));
  expect(await callList(appClient().GET('/lessons'))).toEqual(items);
});

test('a reply that says nothing is no empty list', async () => {
  reply(() => new Response(null, { status: 200 }));
  await expect(callList(appClient().GET('/lessons'))).rejects.toThrow();
});

test('a mark of AI that is null stays null: it says that there is none', async () => {
  reply(() => json(200, { items: [{ aiLabel: null, origin: 'AI' }, { origin: 'AI' }] }));
  const { items } = await call<{ items: { aiLabel?: null }[] }>(appClient().GET('/materials'));
  expect(items.map(({ aiLabel }) => aiLabel)).toEqual([null, undefined]);
});

test('a refusal carries the whole problem and a code', async () => {
  reply(() =>
    json(409, { type: 'urn:pelvan:error:time_conflict', title: 'Conflict', detail: 'Zajęte.', lessons: [7] }),
  );
  const failure: unknown = await call(appClient().PUT('/lessons')).catch((error: unknown) => error);
  expect(failure).toBeInstanceOf(ApiError);
  expect(failure).toMatchObject({ message: 'Zajęte.', status: 409, code: 'time_conflict', body: { lessons: [7] } });
});

test('ids that would lead to another address are refused before anything is sent', async () => {
  for (const lessonId of ['..', '.', ''])
    await expect(appClient().GET('/lessons/{lessonId}', { params: { path: { lessonId } } })).rejects.toThrow(
      'lessonId',
    );
  const path = { id: 'a' };
  // @ts-expect-error The names of the parameters come from the template.
  await expect(appClient().GET('/lessons/{lessonId}', { params: { path } })).rejects.toThrow('lessonId');
  expect(server).not.toHaveBeenCalled();
});

test('the client is kept while the address of the service is the same', () => {
  let baseUrl = 'https://one.test';
  configureApi({ token: () => null, baseUrl: () => baseUrl, tenantSub: () => null, refresh: async () => null });
  const one = appClient();
  expect(appClient()).toBe(one);
  baseUrl = 'https://two.test';
  expect(appClient()).not.toBe(one);
});

test('pages are read up to the last, or up to the limit', async () => {
  const fetchPage = vi.fn(async (cursor = '0') => ({ items: [cursor], nextCursor: String(Number(cursor) + 1) }));
  expect(await allPages(fetchPage)).toHaveLength(20);
  expect(await allPages(fetchPage, 0)).toEqual([]);
  expect(await allPages(async (cursor) => ({ items: [cursor], nextCursor: cursor ? '' : 'b' }))).toEqual([
    undefined,
    'b',
  ]);
});

test('a query leaves out what has no value and repeats the elements of a list', () => {
  expect(query({ q: 'a b&c', no: null, empty: '', zero: 0, off: false, ids: ['x', 'y'] })).toBe(
    '?q=a%20b%26c&zero=0&off=false&ids=x&ids=y',
  );
  expect(query({ no: undefined })).toBe('');
});

test('the trace keeps the last 20 calls', async () => {
  reply(() => json(200, {}));
  for (let at = 0; at < 21; at++) await call(appClient().GET('/lessons', { params: { query: { at } } }));
  expect(getApiTrace().map(({ url }) => Number(url.split('=')[1]))).toEqual(
    Array.from({ length: 20 }, (_, index) => 20 - index),
  );
});

test('a probe tells the status or the failure, and never fails', async () => {
  reply(() => json(503, {}));
  expect(await probeHost('https://api.school.test')).toMatch(/^503 · \d+ ms$/);
  server.mockRejectedValue(new TypeError('Failed to fetch'));
  expect(await probeHost('https://api.school.test')).toMatch(/^Failed to fetch · \d+ ms$/);
});
