// Somebody at the app, who does as people do: looks for the sign that it has worked, and tries again what has failed.

import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures.ts';

export type Person = {
  /** Another one after the app was closed and opened again. */
  page: Page;
  /** What the app has said of each failure. */
  told: string[];
};

const PATIENCE_MS = 1000;
/** What comes late may fail, and then come late again. */
const LATEST_MS = 40_000;
/** Every failure has to say what one can do. */
const ADVICE = /spróbuj|sprawdź internet|ponów/i;

// The other tabs stay behind the open one, out of reach.
const inReach = (page: Page) => page.locator(':not([inert] *)');

export const button = ({ page }: Person, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).and(inReach(page));

export async function press(person: Person, name: string | RegExp) {
  const wanted = button(person, name).first();
  await until(person, wanted);
  await wanted.click();
}

/** A button of what lies on top of the screen. */
export const onSheet = ({ page }: Person, name: string | RegExp) =>
  page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name, exact: typeof name === 'string' });

export const openTab = ({ page }: Person, name: string) =>
  page.getByRole('tab', { name: new RegExp(`^${name}`) }).click();

export const seen = ({ page }: Person, text: string) => page.getByText(text).and(inReach(page)).first();

/** Does something, if need be again, until the sign of its success shows: one that stays, unlike a toast. */
export async function until(person: Person, sign: Locator, act = async () => {}): Promise<void> {
  const { page, told } = person;
  const advice = page.getByText(ADVICE).and(inReach(page)).filter({ visible: true }).first();
  const again = button(person, /^(Spróbuj ponownie|Ponów)/).last();
  await act();
  for (;;) {
    await expect(sign.or(advice).filter({ visible: true }).first()).toBeVisible({ timeout: LATEST_MS });
    if (await sign.isVisible()) return;
    await page.waitForTimeout(PATIENCE_MS);
    if (await sign.isVisible()) return;
    const text = await advice.textContent({ timeout: PATIENCE_MS }).catch(() => null);
    if (text === null) continue;
    told.push(text);
    // What has worked meanwhile can't be pressed any more.
    await ((await again.isVisible()) ? again.click({ timeout: PATIENCE_MS }) : act()).catch(() => {});
  }
}
