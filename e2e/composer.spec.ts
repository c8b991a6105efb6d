// A message is written by thumb: emoji, files, and what stands in their way.
import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { expect, test } from './fixtures.ts';

test.use({ hasTouch: true });

const conversation = idOf('conversation/kacper-zofia');
const textOf = (page: Page) => page.getByLabel('Treść wiadomości');
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test.beforeEach(async ({ page, signIn }) => {
  await page.goto(`/messages/${conversation}`);
  await signIn('kacper');
  await expect(textOf(page)).toBeVisible();
});

test('emoji come by their signs, by their names and from the panel, and go as a whole', async ({ page }) => {
  const text = textOf(page);
  await text.tap();
  await page.keyboard.type('Tak :) :+1:');
  await expect(text).toHaveValue('Tak 🙂 :+1:');
  await page.keyboard.type(' i :sm');
  await page.getByLabel('Podpowiedzi emoji').getByRole('button').first().tap();
  await expect(text).toHaveValue('Tak 🙂 :+1: i 😃');
  await page.keyboard.type('!');

  await button(page, 'Emoji').tap();
  const panel = page.getByRole('group', { name: 'Panel emoji' });
  const pick = (name: string | RegExp) => panel.getByRole('button', { name }).first().tap();
  await pick('szeroko uśmiechnięta twarz');
  await panel.getByRole('tab', { name: 'Ludzie i gesty' }).tap();
  await expect(panel.getByRole('button', { name: 'machająca dłoń' })).toBeInViewport();
  const search = panel.getByLabel('Szukaj emoji');
  await search.fill('rodzina');
  await pick(/^rodzina: mężczyzna, kobieta/);
  await expect(text).toHaveValue(/!😀👨‍👩/u);
  await pick('Usuń znak');
  await expect(text).toHaveValue('Tak 🙂 :+1: i 😃!😀');
  await search.fill('zzz');
  await expect(panel.getByText('Brak emoji dla „zzz”.')).toBeVisible();

  await button(page, 'Klawiatura').tap();
  await expect(panel).toBeHidden();
  await expect(text).toBeFocused();
  await page.keyboard.type('?');
  await expect(text).toHaveValue('Tak 🙂 :+1: i 😃!😀?');
});
