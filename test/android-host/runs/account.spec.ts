import { expect, test } from '../fixtures.ts';

test('notifications that are allowed later arrive, and the profile says so', async ({ phone, school, signIn }) => {
  const devices = async () => (await school.control.requests('/devices', 'POST')).length;
  await phone.permit('POST_NOTIFICATIONS', false);
  await signIn('zofia');
  await phone.press('Ty');
  await phone.sees('wyłączone');
  await phone.press('Otwórz ustawienia');
  await phone.show(false);
  await phone.show(true);
  expect(await devices()).toBe(0);
  await phone.show(false);
  await phone.permit('POST_NOTIFICATIONS', true);
  await phone.show(true);
  await phone.sees('włączone');
  await phone.seesNoMore('Otwórz ustawienia');
  await expect.poll(devices).toBe(1);
  expect(await phone.diary()).not.toContain('asked for POST_NOTIFICATIONS');
});

test('whoever closes a lesson that a student’s page has opened is back on that page', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.press('Ty');
  await phone.press('Uczniowie');
  await phone.type('Szukaj po imieniu lub nazwisku', 'zofia');
  await phone.press('Zofia Lipka');
  await phone.press('…Pole trójkąta i żagiel…');
  await phone.press('Zamknij');
  // The calendar, which lies below every lesson, went with it.
  await phone.seesNoMore('Pokaż odwołane');
  await phone.sees('Ostatnie lekcje');
});

test('a screen reader says each time that a setting was not saved', async ({ phone, school, signIn }) => {
  await signIn('zofia');
  await phone.openLink('pelvan2://settings/notifications');
  school.control.fail({ path: '/notification-preferences', method: 'PUT', status: 500, times: 2 });
  const said = async () => (await phone.heard()).filter((text) => text === 'Nie udało się zapisać zmiany.').length;
  for (const times of [1, 2]) {
    await phone.press('Lekcje: Push');
    await expect.poll(said).toBe(times);
  }
});
