// What tests hand over as files.

import type { Locator, Page } from '@playwright/test';
import { paper } from '../school/learning/paper.ts';

export type File = { name: string; mimeType: string; buffer: Buffer };

/** A photo of a sheet of paper. */
export const picture = (name: string): File => ({ name, mimeType: 'image/png', buffer: paper() });

/** Chooses files where this button asks for them. */
export async function chooseFiles(page: Page, source: Locator, ...files: File[]) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), source.click()]);
  await chooser.setFiles(files);
}

export const choosePicture = (page: Page, source: Locator, name: string) => chooseFiles(page, source, picture(name));
