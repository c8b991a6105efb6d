// A message is written by thumb: emoji, files, and what stands in their way.

import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { expect, test } from './fixtures.ts';
import { attach, button, picture } from './hands.ts';

// The tests below use `tap`, which Playwright refuses in a browser context without touch.
test.use({ hasTouch: true });

const conversation = idOf('conversation/kacper-zofia');
const textOf = (page: Page) => page.getByLabel('Treść wiadomości');
/**
 * The name doubles as the content, so the file is not empty and a list of names can be mapped
 * straight to files.
 */
const note = (name: string) => ({ name, mimeType: 'text/plain', buffer: Buffer.from(name) });

// The address is opened before anybody is signed in, so the sign-in has to lead back to it.
// Waiting for the field makes sure of that before a test starts to type.
test.beforeEach(async ({ page, signIn }) => {
  await page.goto(`/messages/${conversation}`);
  await signIn('kacper');
  await expect(textOf(page)).toBeVisible();
});

test('emoji come by their signs, by their names and from the panel, and go as a whole', async ({ page }) => {
  const text = textOf(page);
  await text.tap();
  // The sign `:)` turns into its emoji while typing goes on, whereas `:sm` is only the start of a
  // name and stays open for the suggestions. Tapping the first of them has to replace all three
  // characters, colon included.
  await page.keyboard.type('Tak :) i :sm');
  await page.getByLabel('Podpowiedzi emoji').getByRole('button').first().tap();
  await expect(text).toHaveValue('Tak 🙂 i 😃');
  // A name closed by its second colon needs no suggestion to be tapped.
  await page.keyboard.type(':+1:');
  await expect(text).toHaveValue('Tak 🙂 i 😃👍️');
  await page.keyboard.type('!');

  await button(page, 'Emoji').tap();
  const panel = page.getByRole('group', { name: 'Panel emoji' });
  // A string given as `name` matches any part of a button's name, so several buttons may fit.
  // `first` settles on one instead of failing on the choice.
  const pick = (name: string | RegExp) => panel.getByRole('button', { name }).first().tap();
  await pick('szeroko uśmiechnięta twarz');
  await panel.getByRole('tab', { name: 'Ludzie i gesty' }).tap();
  await expect(panel.getByRole('button', { name: 'machająca dłoń' })).toBeInViewport();
  const search = panel.getByLabel('Szukaj emoji');
  await search.fill('rodzina');
  await pick(/^rodzina: mężczyzna, kobieta/);
  // The expression has no end anchor: it checks that the family follows the smile, whoever else
  // belongs to the family that was found.
  await expect(text).toHaveValue(/!😀👨‍👩/u);
  // The family is several characters joined into one sign. One press has to take out all of them,
  // or the exact value below would show a remainder.
  await pick('Usuń znak');
  await expect(text).toHaveValue('Tak 🙂 i 😃👍️!😀');
  await search.fill('qqq');
  await expect(panel.getByText('Brak emoji dla „qqq”.')).toBeVisible();
  await search.fill('rodzina');
  // While something is searched for, Tab leads straight from the field to the first result.
  await page.keyboard.press('Tab');
  await expect(panel.getByRole('button', { name: /^rodzina/ }).first()).toBeFocused();
  // From the search the groups come next, then the emoji as one stop, with arrow keys inside.
  await search.fill('');
  await page.keyboard.press('Tab');
  await expect(panel.locator('[role=tab]:focus')).toBeVisible();
  await page.keyboard.press('Tab');
  const first = panel.getByRole('toolbar', { name: 'Emoji' }).getByRole('button').first();
  await expect(first).toBeFocused();
  // Down, right, up and left go round a square, so the focus has to end on the emoji it started
  // from.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('ArrowLeft');
  await expect(first).toBeFocused();
  // In a group that was chosen, its own first one is the stop.
  await panel.getByRole('tab', { name: 'Ludzie i gesty' }).press('Enter');
  await expect(panel.getByRole('button', { name: 'machająca dłoń' })).toBeInViewport();
  // Focusing a tab does not choose it: the next stop still belongs to the group opened with Enter.
  await panel.getByRole('tab').last().focus();
  await page.keyboard.press('Tab');
  await expect(panel.getByRole('button', { name: 'machająca dłoń' })).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(panel.getByRole('radio', { checked: true })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();

  await button(page, 'Emoji').tap();
  await button(page, 'Klawiatura').tap();
  await expect(panel).toBeHidden();
  await expect(text).toBeFocused();
  // The closed panel hands the focus back to the field, so a key typed without touching it lands
  // at the end.
  await page.keyboard.type('?');
  await expect(text).toHaveValue('Tak 🙂 i 😃👍️!😀?');
});

test('a skin tone holds for all emoji, or for one', async ({ page }) => {
  const text = textOf(page);
  await button(page, 'Emoji').tap();
  const panel = page.getByRole('group', { name: 'Panel emoji' });
  await panel.getByLabel('Szukaj emoji').fill('kciuk');
  const thumb = panel.getByRole('button', { name: 'kciuk w górę' });
  // The delay lies between pressing and letting go. Holding the thumb this long offers its skin
  // tones instead of inserting it.
  await thumb.click({ delay: 500 });
  await panel.getByRole('button', { name: 'kciuk w górę, odcień ciemny' }).tap();
  await expect(text).toHaveValue('👍🏿');
  await panel.getByLabel('Szukaj emoji').fill('');
  await text.tap();
  await button(page, 'Emoji').tap();
  // Without `exact` a longer tone name containing these words would match as well.
  await panel.getByRole('radio', { name: 'Odcień skóry: średni', exact: true }).tap();
  await panel.getByRole('tab', { name: 'Ludzie i gesty' }).tap();
  await panel.getByRole('button', { name: 'machająca dłoń' }).tap();
  // The hand takes the tone chosen for all, while the thumb already written keeps its own dark
  // one.
  await expect(text).toHaveValue('👍🏿👋🏽');
  await expect(panel.getByRole('tab', { name: 'Ostatnio używane' })).toBeVisible();
  await button(page, 'Wyślij').tap();
  await expect(page.getByText('👍🏿👋🏽')).toBeVisible();
  await expect(text).toHaveValue('');
});

test('a panel whose emoji did not come says so, and tries again', async ({ page }) => {
  await page.route('**/data-*.js', (route) => route.abort());
  // The page was already loaded in `beforeEach`, so it has to load again for the block to be met.
  await page.reload();
  await button(page, 'Emoji').tap();
  await expect(page.getByText('Nie udało się wczytać emoji.')).toBeVisible();
  await page.unroute('**/data-*.js');
  await button(page, 'Spróbuj ponownie').tap();
  await expect(page.getByRole('button', { name: 'szeroko uśmiechnięta twarz', exact: true })).toBeVisible();
});

test('files go up while one writes; a refused one stays behind and says why', async ({ page }) => {
  await attach(page, 'Galeria', picture('tablica.png'), picture('zeszyt.png'));
  await attach(page, 'Plik', { name: 'wirus.exe', mimeType: 'application/x-msdownload', buffer: Buffer.from('MZ') });
  await expect(page.getByText('Ten typ pliku nie jest obsługiwany.')).toBeVisible();
  await button(page, 'Zamknij komunikat').tap();
  const chips = page.getByRole('list', { name: 'Załączniki wiadomości' });
  await expect(chips.getByLabel(/^Zdjęcie .*, gotowe/)).toHaveCount(2);
  // One of the two pictures is left in place, so that the reload below has an attachment to lose
  // while the text is kept.
  await button(page, 'Usuń zeszyt.png').tap();

  await textOf(page).fill('To jest tablica.');
  await page.reload();
  await expect(textOf(page)).toHaveValue('To jest tablica.');
  await expect(page.getByText('Załączniki przepadły, gdy aplikacja się zamknęła. Dodaj je jeszcze raz.')).toBeVisible();
  await attach(page, 'Galeria', picture('tablica.png'));
  // With the picture just added, four notes make five files, which is the limit the next button
  // reads out.
  await attach(page, 'Plik', ...['1.txt', '2.txt', '3.txt', '4.txt'].map(note));
  await button(page, 'Dodaj załącznik, dodano 5 z 5').tap();
  await expect(page.getByText('Wiadomość ma już 5 plików. Usuń któryś, żeby dodać kolejny.')).toBeVisible();
  await expect(button(page, 'Galeria')).toBeDisabled();
  await button(page, 'Zamknij').tap();
  await button(page, 'Wyślij').tap();
  await expect(chips).toBeHidden();
  await expect(button(page, /^Plik 4\.txt/)).toBeVisible();
});
