// What people do in the composer of a conversation.

import type { Page } from '@playwright/test';
import { chooseFiles, type File } from './files.ts';

export { picture } from './files.ts';

export async function attach(page: Page, source: 'Galeria' | 'Plik', ...files: File[]) {
  await page.getByRole('button', { name: /^Dodaj załącznik/ }).click();
  await chooseFiles(page, page.getByRole('button', { name: source, exact: true }), ...files);
}

export const send = (page: Page) => page.getByRole('button', { name: 'Wyślij', exact: true }).click();

export async function write(page: Page, text: string) {
  await page.getByLabel('Treść wiadomości').fill(text);
  await send(page);
}
