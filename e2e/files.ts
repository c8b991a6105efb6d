// What tests hand over as files.
import type { Locator, Page } from '@playwright/test';
import { paper } from '../school/learning/paper.ts';

/** Chooses a photo of a sheet of paper where this button asks for one. */
export async function choosePicture(page: Page, source: Locator, name: string) {
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), source.click()]);
  await chooser.setFiles({ name, mimeType: 'image/png', buffer: paper() });
}
