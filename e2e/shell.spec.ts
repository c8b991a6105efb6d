/*
 * Checks the frame around the screens: which tabs a role gets, what stands between sign-in and the
 * first screen, such as the choice of a school, legal documents, an invitation or an outdated
 * version, and how addresses, Back and focus behave. The tests use school.control to set the
 * answers for account and version, to move the clock of the school and to read the requests sent.
 * Where a test expects something to be absent, it first waits for the reply that could have
 * brought it. The last tests withhold the code of a screen and check that a new try still opens
 * it.
 */
import type { Page } from '@playwright/test';
import { chooseAccount, expect, test } from './fixtures.ts';
import { idOfLesson } from './lessons.ts';

const heading = (page: Page, name: string) => page.getByRole('heading', { name });
/**
 * A badge is part of a tab's text, so leading digits with an optional plus are cut off:
 * "3Wiadomości" and "9+Wiadomości" both become "Wiadomości". The tabs are read at once, without
 * waiting, so they must be there already.
 */
const tabNames = (page: Page) =>
  page.getByRole('tab').evaluateAll((tabs) => tabs.map((tab) => tab.textContent?.replace(/^\d+\+?/, '')));

const TABS = {
  zofia: ['Dziś', 'Nauka', 'Lekcje', 'Wiadomości', 'Ty'],
  kacper: ['Dziś', 'Lekcje', 'Prace', 'Wiadomości', 'Ty'],
  jadwiga: ['Dziś', 'Lekcje', 'Prace', 'Wiadomości', 'Ty'],
  ryszard: ['Dziś', 'Wiadomości', 'Ty'],
} as const;
for (const [person, tabs] of Object.entries(TABS))
  test(`${person} has the tabs of their role`, async ({ page, signIn }) => {
    const asked: string[] = [];
    // Registered before the sign-in, or the requests of the start would be missed.
    page.on('request', (request) => asked.push(request.url()));
    await signIn(person as keyof typeof TABS);
    expect(await tabNames(page)).toEqual(tabs);
    // The payer has no tab for lessons, so the page must not even ask for requests about their
    // terms; for the others it must.
    expect(asked.some((url) => url.includes('/term-proposals'))).toBe(person !== 'ryszard');
  });

test('a person of two schools chooses one, which a reload remembers, and changes to the other', async ({
  page,
  school,
}) => {
  await page.goto('/');
  await chooseAccount(page, 'marta');
  await expect(heading(page, 'Wybierz organizację')).toBeVisible();
  await page.getByRole('button', { name: /Pogaduchy.*, Nauczyciel/ }).click();
  await expect(page.getByRole('tab', { name: /Prace/ })).toBeVisible();

  // After the reload nobody is asked for a school again; the address under "Ty" tells which one
  // was remembered.
  await page.reload();
  await page.getByRole('tab', { name: 'Ty' }).click();
  await expect(page.getByText('pogaduchy.pelvan.example')).toBeVisible();

  await page.getByRole('button', { name: 'Zmień' }).click();
  await page.getByRole('button', { name: /Sowa, Kursant/ }).click();
  await expect(page.getByRole('tab', { name: /Nauka/ })).toBeVisible();
  // Takes the school from the header of the newest request for the unread count. Right after the
  // change that may still be a request for the old one, hence the poll below.
  const lastSchool = async () =>
    (await school.control.requests('/conversations/unread-count')).at(-1)?.headers['x-pelvan-tenant'];
  await expect.poll(lastSchool).toBe('sowa');
});

test('an account without roles says what is wrong, and recovers', async ({ page, school }) => {
  // The reply has status 200 and lacks only the roles, so it is the content that must be found
  // wrong, and the message names the missing field. The failure holds for one call, so a new try
  // gets the real account.
  const broken = { user: { userId: 'u', tenantId: 't', subdomain: 'sowa' } };
  const headers = { 'Content-Type': 'application/json' };
  school.control.fail({ path: '/me', status: 200, body: JSON.stringify(broken), headers });
  await page.goto('/');
  await chooseAccount(page, 'zofia');
  await expect(heading(page, 'Nie udało się wczytać konta')).toBeVisible();
  await expect(page.getByText('GET /me: brak pola user.roles')).toBeVisible();
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
});

test('legal documents are accepted for the school, then for the person', async ({ page, context, school }) => {
  await page.goto('/');
  await chooseAccount(page, 'celina');
  await expect(page.getByText('Wersja 1.0 · projekt')).toBeVisible();
  const terms = page.frameLocator('iframe').first();
  await expect(terms.getByRole('heading', { name: '2. Opłaty' })).toBeVisible();

  // The school's own acceptance goes through and only the person's consent is refused, so the
  // message speaks of saving.
  school.control.fail({ path: '/me/legal-consents', status: 500 });
  await page.getByRole('button', { name: 'Akceptuję' }).click();
  await expect(page.getByRole('alert')).toHaveText('Nie udało się zapisać akceptacji. Spróbuj ponownie.');
  // A live event has the account read, too.
  school.control.fail({ path: '/me', waitMs: 1000, status: 500, times: 2 });
  // The wait is set up before the click, as a reply that came first would be missed.
  const saved = page.waitForResponse(/legal-consents/);
  await page.getByRole('button', { name: 'Akceptuję' }).click();
  await saved;
  // The consents are saved and just the account could not be read. Accepting again would be
  // pointless, so only the new try is offered, and it has to keep this message while offline.
  await expect(page.getByRole('button', { name: 'Akceptuję' })).toBeDisabled();
  await expect(page.getByRole('alert')).toHaveText(/^Zgody są zapisane, ale nie udało się wczytać konta/);
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(page.getByRole('alert')).toHaveText(/^Zgody są zapisane/);
  await context.setOffline(false);
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();

  // The first two writes show the order: the documents of the school, then those of the person.
  // The slice leaves out the repeat that followed the refused call.
  const writes = (await school.control.requests()).filter(({ path }) => /legal.*(accept|consents)/.test(path));
  expect(writes.slice(0, 2).map(({ path, body }) => [path.replace('/api/v1', ''), body])).toEqual([
    ['/tenant/legal/accept', { versionIds: ['terms-3.1'] }],
    ['/me/legal-consents', { versionIds: ['marketing-1.0'] }],
  ]);
});

test('an invited person without a school gets in once the school knows them', async ({ page, school }) => {
  await page.goto('/');
  await chooseAccount(page, 'bruno');
  await expect(page.getByText('Aktywuję Twoje zaproszenie…')).toBeVisible();
  // The school takes him in while the page is already waiting. Nothing is clicked, so the page has
  // to ask again by itself.
  school.control.join('bruno', 'sowa', ['STUDENT']);
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
});

test('a new version is offered until its banner is closed, for good', async ({ page, school }) => {
  school.control.setMobileConfig({ minVersion: '0.1', latestVersion: '9.1' });
  const banner = page.getByText('Dostępna nowa wersja 9.1');
  await page.goto('/');
  await page.getByRole('button', { name: 'Zamknij informację o nowej wersji' }).click();
  await expect(banner).toBeHidden();

  // After the reload the banner is absent at first in any case. Only when the version has been
  // answered does its absence mean that the closing was remembered.
  const answered = page.waitForResponse(/pelvan-mobile/);
  await page.reload();
  await answered;
  await expect(page.getByRole('button', { name: 'Zaloguj się' })).toBeVisible();
  await expect(banner).toBeHidden();
  // The closing counts for the version it was shown for: 9.1 stays hidden, but 9.2 is offered
  // again.
  school.control.setMobileConfig({ minVersion: '0.1', latestVersion: '9.2' });
  await page.reload();
  await expect(page.getByText('Dostępna nowa wersja 9.2')).toBeVisible();
});

test('a version that is no longer supported shows nothing but the way to the new one', async ({ page, school }) => {
  school.control.setMobileConfig({ minVersion: '9.0', message: 'Nowy kalendarz.' });
  await page.goto('/');
  await expect(heading(page, 'Zaktualizuj aplikację')).toBeVisible();
  await expect(page.getByText('Nowy kalendarz.')).toBeVisible();
  await expect(page.getByText(/wymagana: 9.0/)).toBeVisible();
  // A single button means that the login isn't offered either.
  await expect(page.getByRole('button')).toHaveCount(1);
});

test('a message read on another device changes the badge before the next poll', async ({ page, school, signIn }) => {
  const { request } = page;
  // Resolves once the server has confirmed the subscription to the person's own channel. It is set
  // up before the sign-in, during which the socket opens, and awaited before the message is read
  // elsewhere; an event sent sooner would reach nobody.
  const hears = page
    .waitForEvent('websocket')
    .then((socket) =>
      socket.waitForEvent('framereceived', ({ payload }) => /"subscribed".*"user:/.test(payload.toString())),
    );
  await signIn('zofia');
  const tab = page.getByRole('tab', { name: /Wiadomości/ });
  await expect(tab).toHaveAccessibleName('Wiadomości, 3 nowe');
  await hears;

  // The headers of one of the page's own requests are borrowed, so the calls below count as the
  // same person on another device, without the page knowing.
  const [asked] = await school.control.requests('/conversations/unread-count');
  const headers = asked!.headers as Record<string, string>;
  const api = `${school.origin}/api/v1/conversations`;
  const { items } = await (await request.get(api, { headers })).json();
  // A conversation with exactly one unread message is picked, so that reading it takes the badge
  // from 3 to 2.
  const { id } = items.find(({ unreadCount }: { unreadCount: number }) => unreadCount === 1);
  await request.post(`${api}/${id}/read`, { headers });
  await expect(tab).toHaveAccessibleName('Wiadomości, 2 nowe');
});

test('midnight passes over the first page of each tab', async ({ page, school, beginAt, signIn }) => {
  await beginAt('2027-01-13T23:57:00+01:00');
  await signIn('zofia');
  school.control.write('oliwia', 'zofia', 'Śpij dobrze!');
  // Visits the tabs in the order of the keys, so the last key decides which tab stays open. Only
  // visible text counts, because pages of tabs visited before may still be in the document.
  const says = async (pages: Record<string, string>) => {
    for (const [tab, words] of Object.entries(pages)) {
      await page.getByRole('tab', { name: new RegExp(`^${tab}`) }).click();
      await expect(page.getByText(words).filter({ visible: true }).first()).toBeVisible();
    }
  };
  await says({ Dziś: 'Jutro · 60 min', Nauka: 'dokończycie jutro o 0:15', Lekcje: '· Piątek', Wiadomości: '23:57' });
  // The bell asks only while it shows.
  const bell = async () => (await school.control.requests('/notifications/unread-count')).length;
  const asked = await bell();
  // Five minutes lead from 23:57 to 0:02 of the next day, a Thursday. What was "Jutro" becomes
  // "Dziś", and the lesson on Friday becomes "Jutro".
  const minutes = 5 * 60_000;
  // The school and the page have clocks of their own. Both must move by the same amount, or they
  // would disagree about the day.
  school.control.moveClock(minutes);
  await page.clock.fastForward(minutes);
  await expect(page.getByText('23:57')).toBeHidden();
  // The messages are open, not the home with the bell, so even five minutes of timers may not have
  // caused another request for it.
  expect(await bell()).toBe(asked);
  await says({ Lekcje: '· Jutro', Nauka: 'dokończycie dziś o 0:15', Dziś: 'Dziś · 60 min' });
});

test('a link waits for the sign-in, and Back leads from it to the list', async ({ page }) => {
  await page.goto('/messages/c1');
  await chooseAccount(page, 'zofia');
  await expect(heading(page, 'Rozmowa')).toBeVisible();
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await expect(heading(page, 'Wiadomości')).toBeVisible();
  // Back has no earlier page of the app to return to here, so the list above the conversation has
  // to be put in its place.
  await expect(page).toHaveURL('/messages');

  await page.goto('/nie/ma/takiej');
  await expect(page.getByRole('tab', { name: /Dziś/, selected: true })).toBeVisible();
});

test('a row of the profile opens its sheet over the calendar each time', async ({ page, signIn }) => {
  await signIn('kacper');
  // The second round is the real check: a sheet that was closed with Escape must open again from
  // the same row.
  for (const _ of ['first', 'second']) {
    await page.getByRole('tab', { name: 'Ty' }).click();
    await page.getByRole('button', { name: 'Dyżury i wolne' }).click();
    await expect(page.getByRole('dialog', { name: 'Dostępność' })).toBeVisible();
    await page.keyboard.press('Escape');
  }
});

test('a conversation that a lesson has opened leads back to the list of all', async ({ page, school, signIn }) => {
  await signIn('kacper');
  // A reply as slow as on a phone: after one that comes within milliseconds, the focus is still lost.
  school.control.fail({ path: '/conversations', method: 'POST', waitMs: 700 });
  await page.goto(`/lessons/${idOfLesson('tomorrow')}`);
  await page.getByRole('button', { name: 'Napisz' }).click();
  await expect(page.getByLabel('Treść wiadomości')).toBeVisible();
  // After the slow reply the focus must rest on a heading of the conversation, so that a screen
  // reader starts there and not at nothing.
  await expect(page.locator(':focus')).toHaveRole('heading');
  await page.getByRole('button', { name: 'Wstecz' }).click();
  await expect(heading(page, 'Wiadomości')).toBeVisible();
});

test('a tab whose code does not arrive leaves the others there, and opens at the next try', async ({
  page,
  signIn,
}) => {
  await page.route(/StudentLessonsScreen/, (route) => route.abort());
  await signIn('zofia');
  // Added after the sign-in, so that the start itself isn't hit. With the layout missing as well,
  // the failure has to stay inside this tab and leave the bar of tabs usable.
  await page.route(/_layout/, (route) => route.abort());
  await page.getByRole('tab', { name: 'Lekcje' }).click();
  await expect(page.getByText(/^Nie udało się otworzyć ekranu/)).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Lekcje', selected: true })).toBeVisible();
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  await expect(page.getByRole('button', { name: 'Poproś o termin' })).toBeVisible();
});

test('a screen whose code does not arrive says so, and opens at the next try', async ({ page }) => {
  await page.route(/StudentDashboard/, (route) => route.abort());
  await page.goto('/');
  await chooseAccount(page, 'zofia');
  await expect(page.getByText(/^Nie udało się otworzyć ekranu/)).toBeVisible();
  await page.unroute(/StudentDashboard/);
  await page.getByRole('button', { name: 'Spróbuj ponownie' }).click();
  // The greeting depends on the time of day at which the test runs, so either one will do.
  await expect(heading(page, 'Dzień dobry').or(heading(page, 'Dobry wieczór'))).toBeVisible();
});
