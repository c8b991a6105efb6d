// What every screen owes those who read in large type, and on a narrow phone.

import type { AccountName } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { press } from './hands.ts';
import { brokenLines } from './lines.ts';

/** By address, a text that comes with the last of what the screen reads. */
const SCREENS: Partial<Record<AccountName, Record<string, string | RegExp>>> = {
  zofia: {
    '/': 'Wiadomości',
    '/lessons': /^Kolejne\sterminy/i,
    '/learn': /^Powtórka\sdnia/,
    '/messages': 'Kacper Wilczek',
    '/settings/notifications': 'Strefa czasowa',
    '/learn?report=1': 'Wyślij raport',
  },
  kacper: {
    '/': /^Do\soznaczenia/i,
    '/work': 'Adam Bąk',
    '/work?kind=reports': 'Igor Sęk',
    '/messages': 'Zofia Lipka',
    '/people': 'Adam Bąk',
  },
};

// Object.entries gives plain strings for keys, which is why the name is cast back when signing in.
for (const [person, screens] of Object.entries(SCREENS))
  test(`words stay whole on a narrow phone, in every size of type (${person})`, async ({ page, signIn }) => {
    test.slow();
    await page.setViewportSize({ width: 360, height: 3000 });
    await signIn(person as AccountName);
    for (const [path, text] of Object.entries(screens)) {
      await page.goto(path);
      // The same text can also stand somewhere hidden, so only visible matches count.
      await expect(page.getByText(text).filter({ visible: true }).first()).toBeVisible();
      // A screen that is still loading would be measured without the words that come later.
      await expect(page.getByRole('progressbar')).toHaveCount(0);
      for (const size of ['100%', '130%', '150%', '200%']) {
        // Changes the size on the open page without reloading it. The layout follows a little
        // later, so the check below is repeated until no line is broken.
        await page.evaluate((type) => (document.documentElement.style.fontSize = type), size);
        await expect.poll(() => brokenLines(page), `${path} at ${size}`).toEqual([]);
      }
    }
  });

test('what goes below its text begins where the text begins', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await signIn('kacper');
  const leftOf = (text: string | RegExp) =>
    page
      .getByText(text)
      .first()
      .evaluate((element) => {
        // Measures the text itself. The box of an element can begin further left than its words,
        // for example because of padding. Rounding keeps fractions of a pixel from spoiling the
        // comparison with 0.
        const range = document.createRange();
        range.selectNodeContents(element);
        return Math.round(range.getBoundingClientRect().left);
      });
  // Tells how many pixels further right the button's text begins than the title. More than 50
  // means that it stands beside the title; 0 means that both begin at the same edge.
  const isBeside = async (title: string | RegExp, button: string) => (await leftOf(button)) - (await leftOf(title));
  expect(await isBeside('Plan dnia', 'Kalendarz')).toBeGreaterThan(50);
  await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  await expect.poll(() => isBeside(/^Do oznaczenia/, 'Zaznacz wszystkie')).toBe(0);
  await expect.poll(() => isBeside('prośby o termin', 'Rozpatrz')).toBe(0);
});

test('a new channel stays where one was after each choice of people', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await signIn('jadwiga');
  await page.goto('/messages');
  await press(page, 'Nowy kanał');
  await page.getByRole('radio', { name: /^Kadra\./ }).click();
  // The name goes on with a description, so only its beginning is matched.
  const chosen = page.getByRole('radio', { name: /^Wybrani z kadry\./ });
  await chosen.scrollIntoViewIfNeeded();
  // A scroll is told once it has come to rest.
  await page.waitForTimeout(300);
  await chosen.click();
  await press(page, 'Wstecz');
  // Choosing this option leads on to another step, and Wstecz returns from it. The option is in
  // view again only if the list has kept its place.
  await expect(chosen).toBeInViewport();
});
