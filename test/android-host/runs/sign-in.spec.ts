import { passSignInPage } from '../../../school/sign-in/sign-in.ts';
import { test } from '../fixtures.ts';

test('a teacher stays signed in at the next start, and signs out', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.sees('Dzień dobry, Kacper');
  await phone.restart();
  await phone.press('Ty');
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
