// The app's own client against the school, so that the two agree on the protocol.

import { afterAll, afterEach, expect, test } from 'vitest';
import {
  fetchAssistantSettings,
  fetchPreferences,
  saveAssistantSettings,
  savePreferences,
} from '#/account/preferences/queries';
import { appClient, call, configureApi, idem } from '#/api/client';
import { allPages, type Page } from '#/api/requests/pages';
import { getUnreadCount, markAllRead } from '#/notifications/queries';
import { deleteLesson, updateLessonTopic } from '#/scheduling/lessons/api';
import { recordAttendance } from '#/scheduling/todo/api';
import { createRefreshRequester } from '#/session/tokens/token-request';
import type { SessionUser } from '#/session/user';
import { idOf } from './base/index.ts';
import type { AccountName } from './people/people.ts';
import { startSchool } from './school.ts';
import type { Tokens } from './sign-in/sign-in.ts';

const school = await startSchool({ controls: true });
const { control } = school;
const oidc = `${school.issuer}/protocol/openid-connect`;
afterAll(school.close);
// The arrow keeps Vitest from handing its test context to reset, which would take it for a time.
// Since reset also forgets the kept replies, each test can start again with the key k1.
afterEach(() => control.reset());

const sessionUser = async () => (await call<{ user: SessionUser }>(appClient().GET('/me'))).user;
/**
 * Asks the token endpoint directly, apart from the configured client, so a test sees how the app
 * reads the answer: ok, invalid or transient.
 */
const renewal = createRefreshRequester({ fetch, tokenEndpoint: `${oidc}/token`, clientId: 'school-app' });

/**
 * Signs the account in and points the app's one shared client at it, so the latest call decides
 * who is asking. The refresh yields nothing, which lets a 401 reach the test instead of being
 * mended by a renewal. A null subdomain names no school.
 */
async function appOf(account: AccountName, subdomain: string | null = null): Promise<Tokens> {
  const tokens = await school.signIn(account);
  configureApi({
    token: () => tokens.access_token,
    baseUrl: () => school.origin,
    tenantSub: () => subdomain,
    refresh: async () => null,
  });
  return tokens;
}

test('a code is worth tokens only with its verifier, and these last as long as they say', async () => {
  // Must come before the sign-in, as it counts only for tokens given from then on.
  control.setAccessTokenLife(90);
  expect((await appOf('zofia')).expires_in).toBe(90);
  expect(await call(appClient().GET('/me'))).toMatchObject({ user: { fullName: 'Zofia Lipka', roles: ['STUDENT'] } });

  // The log keeps a form as a record, so the exchange made during sign-in can be built again field
  // by field.
  const [exchange] = await control.requests('/id/protocol/openid-connect/token');
  const body = new URLSearchParams(exchange!.body as Record<string, string>);
  expect(body.get('code_verifier')).toHaveLength(43);
  // The same form goes out a second time, verifier included, when its code has already been
  // exchanged once.
  expect(await (await fetch(`${oidc}/token`, { method: 'POST', body })).json()).toMatchObject({
    error: 'invalid_grant',
  });
});

test('a refresh token works once, and its second use ends the whole sign-in', async () => {
  const first = await appOf('zofia');
  const second = await renewal(first.refresh_token);
  if (second.kind !== 'ok') throw new Error(second.reason);
  // The order matters: the second token is still unused when the first one is repeated, so its own
  // refusal afterwards can only come from that repetition.
  expect(await renewal(first.refresh_token)).toMatchObject({ kind: 'invalid' });
  expect(await renewal(second.tokens.refreshToken!)).toMatchObject({ kind: 'invalid' });
});

test('a renewal whose reply is lost has spent its token all the same', async () => {
  const { refresh_token } = await appOf('zofia');
  // The school carries the renewal out and then drops the connection. A fault meets one request
  // unless told otherwise, so the next renewal gets a real answer, and that shows the token as
  // spent.
  control.fail({ path: '/id/protocol/openid-connect/token', cut: 'after' });
  expect(await renewal(refresh_token)).toMatchObject({ kind: 'transient' });
  expect(await renewal(refresh_token)).toMatchObject({ kind: 'invalid' });
});

test('settings go back as the school sent them, and those that it leaves out as they show', async () => {
  await appOf('kacper');
  await saveAssistantSettings({ ...(await fetchAssistantSettings()), digestEmail: true });
  // Both the fetch and the save go to this path, so the first entry is skipped. The exact
  // comparison shows that the untouched fields, even the null language, went back with the changed
  // one.
  const [, sent] = await control.requests('/assistant/settings');
  expect(sent!.body).toEqual({ digestInApp: true, digestEmail: true, digest: { hour: 7, language: null } });

  // The fault is used up by the fetch, which gets this text in place of the real reply. The save
  // after it reaches the school, with quiet hours that the app had to fill in itself.
  control.fail({ path: '/notification-preferences', status: 200, body: '{"quietHours":null}' });
  const { quietHours } = await fetchPreferences();
  expect(await savePreferences({ quietHours: { ...quietHours, enabled: true } })).toMatchObject({
    quietHours: { enabled: true },
  });
});

test('signing out ends both tokens', async () => {
  const { refresh_token } = await appOf('zofia');
  // Only the refresh token is handed over, yet the access token must stop working too.
  await fetch(`${oidc}/logout`, {
    method: 'POST',
    body: new URLSearchParams({ client_id: 'school-app', refresh_token }),
  });
  await expect(call(appClient().GET('/me'))).rejects.toMatchObject({ status: 401 });
  expect(await renewal(refresh_token)).toMatchObject({ kind: 'invalid' });
});

test('access tokens can be ended while the sign-in goes on', async () => {
  const { refresh_token } = await appOf('zofia');
  control.expireTokens();
  await expect(call(appClient().GET('/me'))).rejects.toMatchObject({ status: 401 });
  expect(await renewal(refresh_token)).toMatchObject({ kind: 'ok' });
});

// For zofia the code is the same whether she names marta's second school or nie-ma-takiej. With no
// school named, the code tells an account with several schools, such as marta, from bruno's case.
test.each<[AccountName, string | null, string]>([
  ['zofia', 'pogaduchy', 'tenant_host_mismatch'],
  ['zofia', 'nie-ma-takiej', 'tenant_host_mismatch'],
  ['marta', null, 'tenant_ambiguous'],
  ['bruno', null, 'tenant_context_missing'],
])('%s asking for the school %s is refused: %s', async (account, subdomain, code) => {
  // Signing in succeeds in all four cases; the refusal comes with the first call that needs a
  // school.
  await appOf(account, subdomain);
  await expect(call(appClient().GET('/me'))).rejects.toMatchObject({ status: 403, code });
});

test('whoever belongs to two schools is told which, and is another user in each', async () => {
  await appOf('marta');
  const refusal = await call(appClient().GET('/me')).catch((error: { body: unknown }) => error.body);
  // An array has to match in length and order here, so these are exactly the two memberships.
  expect(refusal).toMatchObject({
    memberships: [{ subdomain: 'sowa' }, { subdomain: 'pogaduchy', roles: ['TEACHER'] }],
  });

  await appOf('marta', 'pogaduchy');
  const user = await sessionUser();
  expect(user).toMatchObject({ subdomain: 'pogaduchy', roles: ['TEACHER'] });
  expect(new Set(user.memberships.map(({ userId }) => userId)).size).toBe(2);
});

test('accepted documents are no longer asked for', async () => {
  await appOf('celina');
  // The two kinds are accepted at different addresses, so this relies on the terms standing first
  // and the consent second. Comparing with the whole remaining list shows that accepting one
  // leaves the other as it was.
  const [terms, consent] = (await sessionUser()).pendingLegalAcceptance!;
  await call(appClient().POST('/tenant/legal/accept', { body: { versionIds: [terms!.versionId] } }));
  expect((await sessionUser()).pendingLegalAcceptance).toEqual([consent]);
  await call(appClient().POST('/me/legal-consents', { body: { versionIds: [consent!.versionId] } }));
  expect((await sessionUser()).pendingLegalAcceptance).toEqual([]);
});

test('pages follow each other without a gap, and fixed paths win over placeholders', async () => {
  await appOf('kacper');
  // With 7 to a page, more than 35 people take at least six pages, so the cursor is followed
  // several times. Equal counts of ids and people mean that nobody came twice.
  const people = await allPages((cursor) =>
    call<Page<{ id: string }>>(appClient().GET('/users', { params: { query: { limit: 7, cursor } } })),
  );
  expect(new Set(people.map(({ id }) => id)).size).toBe(people.length);
  expect(people.length).toBeGreaterThan(35);
  // If a placeholder for a conversation's id won, "unread-count" would be looked up as an id.
  expect(await call(appClient().GET('/conversations/unread-count'))).toEqual({ count: 2 });
});

test('the clock can be moved, and replies tell its time', async () => {
  await appOf('zofia');
  control.setClock('2031-05-04T10:00:00Z');
  let date = '';
  await call(appClient().GET('/me'), (reply) => {
    date = reply.headers.get('Date') ?? '';
  });
  // The last digit of the seconds is left open, so a reply up to 9 seconds after the set time
  // still fits.
  expect(date).toMatch(/^Sun, 04 May 2031 10:00:0/);
});

test('a browser on another port may call, also to be told of a failure', async () => {
  const reply = await fetch(`${school.origin}/api/v1/me`, { headers: { Origin: 'http://localhost:8081' } });
  expect(reply.status).toBe(401);
  // Without this header on the 401 as well, a browser would hide the reply, and the app would see
  // a network failure. Date has to be exposed by name, or a script on another origin can't read
  // it.
  expect(reply.headers.get('Access-Control-Allow-Origin')).toBe('*');
  expect(reply.headers.get('Access-Control-Expose-Headers')).toContain('Date');
});

/**
 * A deletion can be requested only once, so a further request under a new key tells whether an
 * earlier one was carried out.
 */
const askForDeletion = (key: string, reason?: string) =>
  call<{ id: string }>(
    appClient().POST('/me/account-deletion', { params: { header: idem(key) }, body: reason ? { reason } : {} }),
  );

test('a write that comes again under its key is not done again', async () => {
  await appOf('antek');
  // Both leave at once, so the second can arrive while the first is still being carried out, when
  // there is no finished reply to repeat.
  const [first, meanwhile] = await Promise.all([askForDeletion('k1'), askForDeletion('k1')]);
  expect(meanwhile).toEqual(first);
  expect(await askForDeletion('k1')).toEqual(first);
  // The key is known but the body has another digest, which is a conflict and not a repetition.
  await expect(askForDeletion('k1', 'inny')).rejects.toMatchObject({ status: 409, code: 'idempotency_key_reused' });

  // A refused write does not hold its key. That is why k2 with another reason meets the deletion
  // rule again, and not idempotency_key_reused.
  await expect(askForDeletion('k2')).rejects.toMatchObject({ code: 'deletion_already_requested' });
  await expect(askForDeletion('k2', 'inny')).rejects.toMatchObject({ code: 'deletion_already_requested' });
});

const lesson = (name: string) => idOf(`lesson/${name}`);
// The last column is what a new key brings once the first write is done: a refusal for PUT and
// DELETE, and for PATCH a version that would be higher had the repeated k1 counted too.
test.each<[string, (key: string) => Promise<unknown>, object]>([
  ['PUT', (key) => recordAttendance(lesson('group'), [], key), { status: 409, code: 'illegal_transition' }],
  ['PATCH', (key) => updateLessonTopic(lesson('tomorrow'), { topic: 'Koła' }, key), { version: 3 }],
  ['DELETE', (key) => deleteLesson(lesson('tomorrow'), key), { status: 404 }],
])('%s is not done again under its key either', async (_, write, again) => {
  await appOf('jadwiga');
  const first = await write('k1');
  expect(await write('k1')).toEqual(first);
  // Turning a failure into a value lets one comparison serve refusals and results alike.
  expect(await write('k2').catch((failure: unknown) => failure)).toMatchObject(again);
});

test('an upload that comes again under its key is the same file', async () => {
  const { access_token } = await appOf('zofia');
  const upload = async () => {
    // A new form each time gets a new boundary, so the two bodies differ in their bytes. The
    // digest leaves the boundary out, and they still count as one write.
    const body = new FormData();
    body.append('file', new File(['2 + 2'], 'zadanie.txt', { type: 'text/plain' }));
    // Content-Type is not set here, because fetch has to write it with the boundary it chose.
    const headers = { Authorization: `Bearer ${access_token}`, ...idem('plik') };
    return (await fetch(`${school.origin}/api/v1/submissions/attachments`, { method: 'POST', headers, body })).json();
  };
  const file = await upload();
  expect(file).toMatchObject({ fileName: 'zadanie.txt', sizeBytes: 5, kind: 'FILE' });
  expect(await upload()).toEqual(file);
  // The log notes requests as they come in, so two entries show that the second upload did reach
  // the school.
  expect(await control.requests('/submissions/attachments')).toHaveLength(2);
});

const PATH = '/me/account-deletion';
// The last column says whether the write was carried out despite the failure. A status or an early
// cut stops it before the handler; a late cut or half a reply spoils only the answer.
test.each([
  ['a status', { status: 503, problem: { detail: 'Przerwa' } }, { status: 503, message: 'Przerwa' }, false],
  ['a cut before it is carried out', { cut: 'before' }, { status: 0, code: 'network' }, false],
  ['a cut in place of the reply', { cut: 'after' }, { status: 0, code: 'network' }, true],
  ['half a reply', { broken: true }, { status: 0, code: 'network' }, true],
] as const)('on demand a write meets %s', async (_, fault, failure, stored) => {
  await appOf('hania');
  control.fail({ path: PATH, method: 'POST', ...fault });
  await expect(askForDeletion('k1')).rejects.toMatchObject(failure);

  // A new key is needed, since k1 would bring back the kept reply wherever the write had
  // succeeded.
  const again = askForDeletion('k2');
  if (stored) await expect(again).rejects.toMatchObject({ code: 'deletion_already_requested' });
  else expect(await again).toHaveProperty('id');
});

test('an empty reply that breaks does not arrive at all', async () => {
  await appOf('zofia');
  // With no text to halve, the connection is cut in place of the reply. The count of 0 afterwards
  // shows that the write itself was done.
  control.fail({ path: '/notifications/read-all', broken: true });
  await expect(markAllRead()).rejects.toMatchObject({ status: 0, code: 'network' });
  expect(await getUnreadCount()).toEqual({ count: 0 });
});

test('after a lost reply, the same key gets it', async () => {
  await appOf('hania');
  control.fail({ path: PATH, cut: 'after' });
  await expect(askForDeletion('k1')).rejects.toMatchObject({ status: 0 });
  // The reply was kept before it got lost on the way, so the key brings the id and not
  // deletion_already_requested.
  expect(await askForDeletion('k1')).toHaveProperty('id');
});
