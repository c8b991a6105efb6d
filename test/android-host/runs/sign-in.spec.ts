import { idOf } from '../../../school/base/index.ts';
import type { DemoSchool } from '../../../school/school.ts';
import { passSignInPage } from '../../../school/sign-in/sign-in.ts';
import { expect, test } from '../fixtures.ts';

test('a teacher stays signed in at the next start, and signs out', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.sees('Dzień dobry, Kacper');
  await phone.restart();
  await phone.press('Ty');
  expect(await phone.heard()).toEqual([]);
  await phone.press('Wyloguj');
  await phone.sees('Wylogować się?');
  await phone.press('Wyloguj');
  await phone.sees('Zaloguj się');
});

test('whoever looks at another app while signing in can go on in the browser', async ({ phone }) => {
  await phone.press('Zaloguj się');
  const page = await phone.opensPage();
  await phone.show(true);
  await phone.show(false);
  const back = await passSignInPage(page, 'kacper');
  await phone.openLink(back.href);
  await phone.show(true);
  await phone.sees('Dzień dobry, Kacper');
});

test('a sign-in goes on although the system has closed the app meanwhile', async ({ phone }) => {
  await phone.press('Zaloguj się');
  const back = await passSignInPage(await phone.opensPage(), 'kacper');
  await phone.restart(back.href);
  await phone.sees('Dzień dobry, Kacper');
});

/** The addresses at which the school was told to reach the phone. */
async function addresses(school: DemoSchool) {
  const registered = await school.control.requests('/devices', 'POST');
  return [...new Set(registered.map(({ body }) => (body as { token: string }).token))];
}

const PHOTO = { name: 'ogrodek.jpg', type: 'image/jpeg', size: 3_000_000, width: 4032, height: 3024 };

test('whoever signs out leaves the phone as they found it, also without a connection', async ({
  phone,
  school,
  signIn,
}) => {
  await phone.sees('Zaloguj się');
  const before = await phone.holds();
  await signIn('zofia');
  await expect.poll(() => addresses(school)).toHaveLength(1);

  phone.excuse(/^'\[(auth|push)\]/);

  await phone.press('Wiadomości, …');
  await phone.press('Kacper Wilczek…');
  await phone.press('Dodaj załącznik');
  await phone.press('Galeria');
  await phone.choose(PHOTO);
  await phone.sees('Zdjęcie ogrodek.jpg, gotowe, …');
  school.control.fail({ path: '/conversations/*/attachments', waitMs: 60_000 });
  await phone.press('Dodaj załącznik, …');
  await phone.press('Galeria');
  await phone.choose({ ...PHOTO, name: 'plot.jpg' });
  await expect.poll(phone.holds).toContainEqual(expect.stringMatching(/pelvan-upload.*plot/));
  // Behind the camera the phone ends the app.
  await phone.press('Dodaj załącznik, …');
  await phone.press('Aparat');
  await phone.photographTooLate(PHOTO);
  await phone.notify('Kacper Wilczek: Nie zapomnij o cyrklu.');
  await phone.restart();

  await phone.press('Nauka, …');
  await phone.press('Prześlij zadanie…');
  await phone.press('Pierwiastki bez bólu…');
  await phone.press('Zadanie: Płotek dla ogródka babci…');
  await phone.type('Rozwiązanie', '34 metry');
  await phone.press('Zamknij');
  await phone.connect(false);
  expect((await phone.holds()).length).toBeGreaterThan(before.length + 5);

  await phone.press('Ty');
  await phone.press('Wyloguj');
  await phone.sees('Niewysłane teksty, pliki i zmiany przepadną.…');
  await phone.press('Wyloguj');
  await phone.sees('Zaloguj się');
  // The issuer has to ask who comes next, and the school still knows where the phone is.
  const owed = ['plain pelvan.push.old-address', 'plain pelvan.sign-in.ask'];
  expect(await phone.holds()).toEqual([...before, ...owed].toSorted());

  await phone.connect(true);
  await signIn('antek');
  await expect.poll(() => addresses(school)).toEqual(['push-token-1', 'push-token-2']);
});

/** How often the phone has tried to send a message. */
const tries = async (school: DemoSchool) =>
  (await school.control.requests()).filter(({ method, path }) => method === 'POST' && path.endsWith('/messages'))
    .length;

test.describe('when a lost reply has ended the session', () => {
  test.beforeEach(async ({ phone, school, signIn }) => {
    await signIn('zofia');
    await expect.poll(() => addresses(school)).toHaveLength(1);
    await phone.press('Wiadomości, …');
    await phone.press('Kacper Wilczek…');
    await phone.connect(false);
    await phone.type('Treść wiadomości', 'Już jadę!');
    await phone.press('Wyślij');
    phone.excuse(/^'\[(auth|push)\]/);
    school.control.expireTokens();
    school.control.fail({ path: '/id/protocol/openid-connect/token', cut: 'after' });
    await phone.restart();
    await phone.sees('Sesja wygasła. Zaloguj się ponownie.');
    await phone.tapNotification({ type: 'MESSAGE_RECEIVED', conversationId: idOf('conversation/kacper-zofia') });
  });

  test('a message still waits for its writer, and a notification opens', async ({ phone, school, signIn }) => {
    const refused = await tries(school);
    await signIn('zofia');
    await expect.poll(() => tries(school)).toBe(refused + 1);
    await phone.sees('Treść wiadomości');
  });

  test('somebody else gets neither, nor any notifications to come', async ({ phone, school, signIn }) => {
    const refused = await tries(school);
    await signIn('antek');
    await expect.poll(() => addresses(school)).toEqual(['push-token-1', 'push-token-2']);
    await phone.sees('Dzień dobry, Antoni');
    expect([await phone.countAll('Treść wiadomości'), await tries(school)]).toEqual([0, refused]);
  });
});
