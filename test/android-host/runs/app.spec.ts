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
  await phone.restart();
  await phone.sees('Obecność: …');
});

test('a notification closes the sheet that is open, but not on what somebody has changed there', async ({
  phone,
  signIn,
}) => {
  const beCalledAway = async () => {
    await phone.tapNotification({ type: 'MESSAGE_RECEIVED' });
    await phone.sees('Pokój nauczycielski');
    await phone.press('Dziś…');
  };
  await signIn('kacper');
  await phone.press('Obecność: …');
  await phone.sees('Zapisz obecność');
  await beCalledAway();
  await phone.press('Obecność: …');
  await phone.press('Zofia Lipka…');
  await beCalledAway();
  await phone.sees('Zapisz obecność');
  await phone.goBack();
  await phone.press('Odrzuć');
  await phone.seesNoMore('Zapisz obecność');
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
