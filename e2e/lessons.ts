// What tests do with one lesson.

import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { expect, fieldsOf } from './fixtures.ts';

export const idOfLesson = (name: string) => idOf(`lesson/${name}`);

export async function openLesson(page: Page, name: string) {
  await page.goto(`/lessons/${idOfLesson(name)}`);
  // The last dialog is taken, should more than one be open. Waiting for its heading keeps callers
  // from acting on a sheet without content. The locator is looked up anew at each use.
  const sheet = page.getByRole('dialog').last();
  await expect(sheet.getByRole('heading').first()).toBeVisible();
  return sheet;
}

export async function chooseTerm(page: Page, time: string) {
  const { day, clock } = fieldsOf(time);
  await page.getByLabel(/^Dzień:/).fill(day);
  await page.getByLabel(/^Godzina:/).fill(clock);
}
