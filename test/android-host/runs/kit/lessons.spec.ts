// What lessons are made of, on the kit's page.

import { test } from '../../fixtures.ts';

test.use({ beginning: { link: 'pelvan2://parts?only=lessons' } });

test.describe('a list', () => {
  test.use({ beginning: { link: 'pelvan2://parts?only=notes' } });

  test('has no stops for its numbers and bullets alone', async ({ phone }) => {
    await phone.sees('1. Początek — int i = 0, wykonuje się raz.');
    for (const marker of ['2.', '•']) await phone.seesNoMore(marker);
  });
});

test('all kinds of content are drawn, a diagram opens large, a trace runs', async ({ phone }) => {
  await phone.press('Powiększ: Dwadzieścia węzłów');
  await phone.press('Przybliż');
  await phone.press('Zamknij');
  await phone.seesNoMore('Przybliż');

  await phone.press('Dalej: następny krok');
  await phone.sees('Krok 2 z 3');
  await phone.sees('Trzy to więcej niż jeden, więc idziemy dalej.');
  await phone.press('Wstecz: poprzedni krok');
  await phone.sees('Krok 1 z 3');
});
