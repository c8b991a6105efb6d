// What people do in any test: press, choose files, write messages.

import type { Locator, Page } from '@playwright/test';
import { paper } from '../school/learning/paper.ts';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
export const press = (page: Page, name: string | RegExp) => button(page, name).click();

const LONG_PRESS_MS = 400;

type Point = { x: number; y: number };

/** Holds the mouse down on an element, in its middle unless told where, and drags it. */
export async function drag(
  page: Page,
  from: Locator,
  right: number,
  down: number,
  { hold = LONG_PRESS_MS, position = undefined as Point | undefined } = {},
) {
  await from.hover({ position });
  const { x, y, width, height } = (await from.boundingBox())!;
  const start = { x: x + (position?.x ?? width / 2), y: y + (position?.y ?? height / 2) };
  await page.mouse.down();
  await page.waitForTimeout(hold);
  await page.mouse.move(start.x + right, start.y + down, { steps: 8 });
  await page.mouse.up();
}

type File = { name: string; mimeType: string; buffer: Buffer };

/** A photo of a sheet of paper. */
export const picture = (name: string): File => ({ name, mimeType: 'image/png', buffer: paper() });

/** Chooses files where this button asks for them. */
async function chooseFiles(page: Page, source: Locator, ...files: File[]) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), source.click()]);
  await chooser.setFiles(files);
}
export const choosePicture = (page: Page, source: Locator, name: string) => chooseFiles(page, source, picture(name));

/** Adds files to a message. */
export async function attach(page: Page, source: 'Galeria' | 'Plik', ...files: File[]) {
  await press(page, /^Dodaj załącznik/);
  await chooseFiles(page, button(page, source), ...files);
}

export const send = (page: Page) => press(page, 'Wyślij');

export async function write(page: Page, text: string) {
  await page.getByLabel('Treść wiadomości').fill(text);
  await send(page);
}
