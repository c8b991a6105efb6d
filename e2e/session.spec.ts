/*
 * Checks the life of a session: sign-in through the issuer's window, renewal of tokens, sign-out,
 * and what of one person could still be seen or sent when the next one uses the same browser.
 * startSignOut returns while the last calls may still be running, whereas signOut waits until the
 * login is back; chooseAccount then brings in the next person. What the school has recorded shows
 * whose token a call carried and how often tokens were renewed. The later tests take away the
 * connection, the names or the live socket and look at what remains.
 */
import { createHash } from 'node:crypto';
import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { chooseAccount, expect, fieldsOf, test } from './fixtures.ts';

/**
 * Both the first exchange of the code and each later renewal go to this path, so tests that count
 * renewals have to look at grant_type.
 */
const TOKEN = '/id/protocol/openid-connect/token';
const LOGOUT = '/id/protocol/openid-connect/logout';
const signInButton = (page: Page) => page.getByRole('button', { name: 'Zaloguj się' });

async function startSignOut(page: Page) {
  await page.getByRole('tab', { name: /Ty/ }).click();
  await page.getByRole('button', { name: 'Wyloguj' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Wyloguj' }).click();
  // Either sight will do: a quick sign-out may show the login before the progress bar was ever
  // seen.
  await expect(page.getByRole('progressbar', { name: 'Ładowanie' }).or(signInButton(page))).toBeVisible();
}

async function signOut(page: Page) {
  await startSignOut(page);
  await expect(signInButton(page)).toBeVisible();
}

test('a person signs in, stays signed in after a reload, and signs out', async ({ page, school, signIn }) => {
  await signIn('zofia');

  const [ask] = await school.control.requests('/id/protocol/openid-connect/auth');
  const [exchange] = await school.control.requests(TOKEN);
  const { code_verifier: verifier } = exchange!.body as Record<string, string>;
  // The proof of PKCE: the challenge sent with the first request must be the SHA-256, in
  // base64url, of the verifier that the exchange reveals. Otherwise whoever holds the code could
  // not be told from the one who asked for it.
  expect(ask!.query.code_challenge).toBe(createHash('sha256').update(verifier!).digest('base64url'));
  const [me] = await school.control.requests('/me');
  expect(me!.headers.authorization).toMatch(/^Bearer .+/);

  await page.reload();
  await page.getByRole('tab', { name: /Ty/ }).click();
  await expect(page.getByText('Zofia Lipka').first()).toBeVisible();

  await page.getByRole('tab', { name: /^Wiadomości/ }).click();
  await page
    .getByRole('button', { name: /^Kacper Wilczek/ })
    .first()
    .click();
  // A message typed but not sent is what makes the question at sign-out warn of a loss.
  await page.getByLabel('Treść wiadomości').fill('Może');
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await page.getByRole('tab', { name: /Ty/ }).click();
  await page.getByRole('button', { name: 'Wyloguj' }).click();
  await expect(page.getByRole('alertdialog')).toContainText('Niewysłane teksty, pliki i zmiany przepadną.');
  await page.getByRole('button', { name: 'Zostań' }).click();

  // Whoever closes the app while its last calls are still out has signed out all the same.
  school.control.fail({ path: LOGOUT, waitMs: 10_000 });
  await startSignOut(page);
  // The reload may come only when the call to the issuer is on its way. Its reply is held for ten
  // seconds, so the page is surely closed before it arrives.
  await expect.poll(() => school.control.requests(LOGOUT)).toHaveLength(1);
  await page.reload();
  await expect(signInButton(page)).toBeVisible();

  // The browser still knows her at the issuer, which has not heard of it: the next person is asked all the same.
  await chooseAccount(page, 'kacper');
  await expect(page.getByText(/, Kacper$/)).toBeVisible();
});

// The same save runs at two speeds. At 1 second per call both the deletion and the new entry get
// through, so 2 writes; at 5 seconds the sign-out doesn't wait that long, and after the first
// write no second may follow.
for (const [name, waitMs, writes] of [
  ['is finished before they are gone', 1000, 2],
  ['does not go on as the next person’s', 5000, 1],
] as const)
  test(`a slow save of somebody who signs out ${name}`, async ({ page, school, signIn }) => {
    // Gives the authorization header of each write, in the order they were sent, because the token
    // tells on whose behalf it went out.
    const sent = async () =>
      (await school.control.requests())
        .filter(({ method, path }) => method !== 'GET' && path.startsWith('/availability-templates'))
        .map(({ headers }) => headers.authorization);
    await signIn('kacper');
    await page.goto('/lessons?availability=1');
    await page.getByRole('radio', { name: 'Dyżury', exact: true }).click();
    // Moving the start from 13:00 to 14:00 replaces the entry, so the save is made of two calls,
    // and a sign-out can fall between them.
    await page.getByLabel('Od: 13:00').fill('14:00');
    school.control.fail({ path: '/availability-templates/*', method: 'DELETE', waitMs });
    school.control.fail({ path: '/availability-templates', method: 'POST', waitMs });
    await page.getByRole('button', { name: 'Zapisz dyżury' }).click();
    await page.getByRole('button', { name: 'Zamknij' }).click();
    await signOut(page);

    await chooseAccount(page, 'jadwiga');
    await page.getByRole('tab', { name: /Ty/ }).click();
    await expect(page.getByText('Jadwiga').first()).toBeVisible();
    // A call that only waits for the slow one before it would go out within this time, so the
    // count below is taken after it.
    await page.waitForTimeout(waitMs);
    const [first, ...others] = await sent();
    // Compares number and owner at once. For 2 writes the list must be the first token twice; a
    // third entry, or one with Jadwiga's token, would make the lists differ.
    expect([first, ...others]).toEqual(Array.from({ length: writes }, () => first));
    await expect(page.getByRole('alert')).toHaveCount(0);
  });

test('whoever signs out leaves nothing open in another tab', async ({ page, context, signIn }) => {
  await signIn('zofia');
  // A second page of the same context shares cookies and storage with the first, as two tabs of
  // one browser do.
  const other = await context.newPage();
  await other.goto(`/messages/${idOf('conversation/kacper-zofia')}`);
  await other.getByLabel('Treść wiadomości').fill('Tylko dla Kacpra');
  await signOut(page);
  // The other tab was never told to sign out, yet it must stand at the login by now. Signing in
  // there has to bring the first tab along as well.
  await chooseAccount(other, 'antek');
  for (const tab of [page, other]) await expect(tab.getByText(/, Antoni$/)).toBeVisible();
});

test('what AI wrote for one teacher never shows on the home of the next', async ({ page, school, signIn }) => {
  const { day } = fieldsOf(new Date().toISOString());
  // The brief bears today's date, so it would fit the home of the next teacher just as well if it
  // were kept by date alone.
  const brief = { date: day, content: 'Antoni myli ułamki z ułanami.' };
  const waitMs = 5000;
  school.control.fail({
    path: '/daily-briefs',
    method: 'POST',
    waitMs,
    status: 201,
    body: JSON.stringify(brief),
    headers: { 'Content-Type': 'application/json' },
  });
  await signIn('kacper');
  // The button has one of two names, depending on whether there is a brief already, and both start
  // the slow call.
  await page.getByRole('button', { name: /^(Złóż|Od nowa)$/ }).click();
  await signOut(page);
  await chooseAccount(page, 'oliwia');
  await page.getByRole('tab', { name: /Dziś/ }).click();
  await expect(page.getByRole('heading', { name: 'Plan dnia' })).toBeVisible();
  // The call began before the sign-out, so waiting its full delay from here on makes sure that its
  // reply is due before the text is looked for.
  await page.waitForTimeout(waitMs);
  await expect(page.getByText(brief.content)).toHaveCount(0);
});

test('a failed code exchange says so, and the button works again', async ({ page, school }) => {
  school.control.fail({ path: TOKEN, status: 500 });
  await page.goto('/');
  await chooseAccount(page, 'zofia');
  await expect(page.getByText('Nie udało się zalogować. Sprawdź połączenie i spróbuj ponownie.')).toBeVisible();
  // The issuer knows her by now.
  await signInButton(page).click();
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
});

test('a sign-in that the person cancels sets no error', async ({ page }) => {
  await page.goto('/');
  // The wait for the window starts together with the click. Started after it, it could miss a
  // window that opens at once.
  const [issuer] = await Promise.all([page.waitForEvent('popup'), signInButton(page).click()]);
  await issuer.getByRole('button', { name: 'Anuluj' }).click();
  await expect(signInButton(page)).toBeEnabled();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('an access token that ends on the server while the app is open goes unnoticed', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  // The calls of the start have to be finished, so that the first to meet the expired token are
  // those of the tabs opened next.
  await page.waitForLoadState('networkidle');
  school.control.expireTokens();
  await page.getByRole('tab', { name: /Lekcje/ }).click();
  await page.getByRole('tab', { name: /Wiadomości/ }).click();
  await page.reload();
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
  // Several calls may be refused at the same time, yet together they may cause just one renewal.
  // Object() turns a missing body into an empty object, so requests without one are passed over
  // instead of throwing.
  await expect
    .poll(
      async () =>
        (await school.control.requests(TOKEN)).filter(({ body }) => String(Object(body).grant_type) === 'refresh_token')
          .length,
    )
    .toBe(1);
});

test('a session that the issuer ended leads to the login, and the next person never sees the first name', async ({
  page,
  school,
  signIn,
}) => {
  await signIn('zofia');
  // A call on its way would take the refusal, and the reload its reply.
  await page.waitForLoadState('networkidle');
  school.control.expireTokens();
  // With invalid_grant the issuer says that the renewal itself is no longer accepted, so trying
  // again would not help and the person has to sign in.
  school.control.fail({
    path: TOKEN,
    status: 400,
    body: '{"error":"invalid_grant"}',
    headers: { 'Content-Type': 'application/json' },
  });
  await page.reload();
  await expect(page.getByText('Sesja wygasła. Zaloguj się ponownie.')).toBeVisible();

  // Clears what the issuer remembers of Zofia in this browser, so that any trace of her found
  // below would come from the app itself.
  await page.context().clearCookies();
  // A slow account leaves a second and a half in which a name kept from before could show. Hence
  // the check during the wait and again after it.
  school.control.fail({ path: '/me', waitMs: 1500 });
  await chooseAccount(page, 'hania');
  const names = page.getByText(/Zofia/);
  await expect(names).toHaveCount(0);
  await expect(page.getByRole('tab', { name: /Ty/ })).toBeVisible();
  await page.getByRole('tab', { name: /Ty/ }).click();
  await expect(page.getByText('Hanna Kruk').first()).toBeVisible();
  await expect(names).toHaveCount(0);
});

test('offline shows the banner, which goes when the connection is back', async ({ page, context, signIn }) => {
  await signIn('zofia');
  // Data must be on the screen before the connection goes, as the banner speaks of showing the
  // latest.
  await expect(page.getByText('Po ostatniej lekcji')).toBeVisible();
  const banner = page.getByText('Brak połączenia — pokazujemy ostatnie dane');
  await context.setOffline(true);
  await expect(banner).toBeVisible();
  await context.setOffline(false);
  await expect(banner).toBeHidden();
});

test('a start without a connection says so; people keep their names, and a try brings the rest', async ({
  page,
  signIn,
}) => {
  await signIn('kacper');
  const student = page.getByText('Alicja Dzik').first();
  await expect(student).toBeVisible();

  // The page itself still comes, as the app does on a phone.
  await page.addInitScript(() => Object.defineProperty(Navigator.prototype, 'onLine', { get: () => false }));
  await page.route('**/api/v1/**', (route) => route.abort());
  await page.reload();
  await expect(page.getByText('Brak połączenia z internetem')).toBeVisible();
  await expect(page.getByText('Brak połączenia z serwerem. Sprawdź internet i spróbuj ponownie.')).toBeVisible();

  // Everything is let through again except the names. The student's name can then only come from
  // what was kept before the reload, and the general word "Uczeń" must not stand in for it.
  await page.unroute('**/api/v1/**');
  await page.route('**/users/names*', (route) => route.abort());
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(student).toBeVisible();
  await expect(page.getByText('Uczeń', { exact: true })).toHaveCount(0);
});

test('a dropped live connection resumes where it stopped', async ({ page, school, signIn }) => {
  // Listens from before the sign-in, since the first socket opens during it and its frames can't
  // be had afterwards.
  const sent: string[] = [];
  page.on('websocket', (socket) => socket.on('framesent', ({ payload }) => sent.push(String(payload))));
  await signIn('zofia');
  await expect.poll(() => sent.some((frame) => frame.includes('"subscribe"'))).toBe(true);
  school.control.dropSockets();
  // A frame with "since" shows that the new connection asks for what it missed instead of starting
  // afresh. The longer timeout leaves room for a pause before reconnecting.
  await expect.poll(() => sent.some((frame) => frame.includes('"since"')), { timeout: 10_000 }).toBe(true);
});
