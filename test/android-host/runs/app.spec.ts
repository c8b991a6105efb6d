import { idOf } from '../../../school/base/index.ts';
import { passSignInPage } from '../../../school/sign-in/sign-in.ts';
import { expect, test } from '../fixtures.ts';

test('links and notifications lead to their screens', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
  await phone.sees('Pokój nauczycielski');
  await phone.openLink('https://sowa.pelvan.example/app/lekcje');
  await phone.sees('Nowa lekcja');
});

test('the notification that opened the app leads to its screen once, though Android tells of it at each start', async ({
  phone,
  signIn,
}) => {
  await signIn('kacper');
  await phone.tapWhileClosed({ type: 'MESSAGE_RECEIVED' });
  await phone.restart();
  await phone.sees('Pokój nauczycielski');
  for (let others = 0; others < 21; others++) await phone.tapNotification({ type: 'UNMARKED_LESSONS_REMINDER' });
  await phone.restart();
  await phone.sees('Obecność: …');
  await phone.settle();
  expect(await phone.countAll('Pokój nauczycielski')).toBe(0);
});

test('a link to another school that starts the app tells that words typed in this one would be lost', async ({
  phone,
}) => {
  phone.excuse(/tenant_ambiguous/);
  await phone.press('Zaloguj się');
  const back = await passSignInPage(await phone.opensPage(), 'marta');
  await phone.openLink(back.href);
  await phone.show(true);
  await phone.press('Akademia Sowa…');
  await phone.press('Wiadomości…');
  await phone.press('Nowa rozmowa');
  await phone.press('Napisz do: …');
  await phone.type('Treść wiadomości', 'Czy są jeszcze');
  await phone.restart('https://pogaduchy.pelvan.example/app/lekcje');
  await phone.sees('Ten link dotyczy innej szkoły: Szkoła Pogaduchy.…Niewysłane teksty, pliki i zmiany przepadną.');
});

/** One leads to another page, the other to the page that lies below. */
for (const type of ['MESSAGE_RECEIVED', 'UNMARKED_LESSONS_REMINDER'])
  test(`${type} closes the sheet that is open, and asks first if somebody has changed something there`, async ({
    phone,
    signIn,
  }) => {
    await signIn('kacper');
    await phone.press('Obecność: …');
    await phone.sees('Zapisz obecność');
    await phone.tapNotification({ type });
    await phone.seesNoMore('Zapisz obecność');

    await phone.press('Dziś…');
    await phone.press('Obecność: …');
    await phone.press('Zofia Lipka…');
    await phone.tapNotification({ type });
    await phone.press('Zostań');
    await phone.sees('Zapisz obecność');
    await phone.tapNotification({ type });
    await phone.press('Odrzuć');
    await phone.seesNoMore('Zapisz obecność');
  });

test('a notification leaves the sheet open to which it leads', async ({ phone, signIn }) => {
  await signIn('kacper');
  for (const [data, title] of [
    [{ type: 'BOOKING_TERM_PROPOSED' }, 'Do decyzji'],
    [{ type: 'LESSON_REMINDER', lessonId: idOf('lesson/zofia/4') }, 'Prowadzi'],
  ] as const) {
    for (const _ of ['once', 'again']) {
      await phone.tapNotification(data);
      await phone.sees(title);
    }
    await phone.settle();
    await phone.settle();
    await phone.sees(title);
  }
});

test('the app hears of changes, and of a connection that was lost in the background', async ({
  phone,
  school,
  signIn,
}) => {
  await signIn('kacper');
  await phone.press('Lekcje');
  await phone.sees('…, Zofia Lipka, …');
  const reads = async () => (await school.control.requests('/lessons')).length;
  const before = await reads();
  school.control.emit('tenant:44958dda-057d-470f-8c84-ffd8a7c7e51c', 'lessons');
  await expect.poll(reads).toBeGreaterThan(before);

  await phone.show(false);
  await phone.connect(false);
  await phone.show(true);
  await phone.sees('Brak połączenia…');
  await phone.connect(true);
  await phone.seesNoMore('Brak połączenia…');
});

test('the second tap of a double tap does nothing where another button has come to its place', async ({
  phone,
  school,
  signIn,
}) => {
  const saved = async () => (await school.control.requests()).filter(({ path }) => path.endsWith('/attendance')).length;
  await signIn('kacper');
  await phone.press('Obecność: …');
  await phone.press('Zapisz obecność', { afterMs: 200 });
  await phone.press('Zapisz obecność', { afterMs: 200 });
  expect(await saved()).toBe(0);
  await phone.press('Zapisz obecność');
  await expect.poll(saved).toBe(1);
});

test('after a journey the screens show the hours of the new place, once the sheet that is open has closed', async ({
  phone,
  signIn,
}) => {
  const home = process.env.TZ;
  await signIn('kacper');
  await phone.sees('… 20:30');
  await phone.press('Obecność: …');
  await phone.sees('Zapisz obecność');
  await phone.show(false);
  process.env.TZ = 'America/New_York';
  try {
    await phone.show(true);
    await phone.sees('Telefon zmienił strefę czasową…');
    await new Promise((later) => setTimeout(later, 1500));
    await phone.press('Zamknij');
    await phone.sees('… 14:30');
  } finally {
    process.env.TZ = home;
  }
});
