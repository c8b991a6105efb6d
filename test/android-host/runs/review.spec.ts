import { test } from '../fixtures.ts';

test('a suggestion that waits for the end of typing comes once the keyboard is put away', async ({ phone, signIn }) => {
  await signIn('kacper');
  await phone.press('Prace, …');
  await phone.press('Adam Bąk. Ułamki…');
  await phone.press('Poproś o sugestię…');
  await phone.press('Zleć sugestię');
  await phone.sees('Sugestia w przygotowaniu');
  await phone.type('Komentarz', 'Dobrze.');
  await phone.keyboard(310);
  await phone.keyboard(0);
  await phone.sees('Przejmij do oceny');
});
