import { test } from '../fixtures.ts';

test('the profile follows what the phone lets the app do', async ({ phone, signIn }) => {
  await phone.permit('POST_NOTIFICATIONS', false);
  await signIn('zofia');
  await phone.press('Ty');
  await phone.sees('wyłączone');
  await phone.press('Otwórz ustawienia');
  await phone.show(false);
  await phone.permit('POST_NOTIFICATIONS', true);
  await phone.show(true);
  await phone.sees('włączone');
  await phone.seesNoMore('Otwórz ustawienia');
});
