// What lessons are made of, on the kit's page.
import { expect, test as base } from '../fixtures.ts';
import { startPhone } from '../phone.ts';

const test = base.extend({
  // oxlint-disable-next-line no-empty-pattern -- the test runner reads from it which fixtures are wanted
  phone: async ({}, provide) => {
    const phone = await startPhone(new Date(), { folder: 'dist-phone-kit', link: 'pelvan2://parts?only=lessons' });
    await provide(phone);
    phone.close();
    expect(phone.problems, 'warnings and errors of the app').toEqual([]);
  },
});

test('all kinds of content are drawn, a diagram opens large, a trace runs', async ({ phone }) => {
  await phone.press('Powiększ: Dwadzieścia węzłów');
  await phone.press('Przybliż');
  await phone.press('Zamknij');
  await phone.seesNoMore('Przybliż');

  await phone.press('Dalej');
  await phone.sees('Krok 2 z 3');
  await phone.sees('Trzy to więcej niż jeden, więc idziemy dalej.');
  await phone.press('Wstecz');
  await phone.sees('Krok 1 z 3');
});
