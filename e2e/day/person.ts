// Somebody at the app, who does as people do: looks for the sign that it has worked, and tries again what has failed.
import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures.ts';

export type Person = {
  page: Page;
  /** What the app has said of each failure. */
  told: string[];
};

const PATIENCE_MS = 1000;
/** Every failure has to say what one can do. */
const ADVICE = /spróbuj|sprawdź internet/i;

// The other tabs stay behind the open one, out of reach.
const inReach = (page: Page) => page.locator(':not([inert] *)');

export const button = ({ page }: Person, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).and(inReach(page));

export const press = (person: Person, name: string | RegExp) => button(person, name).first().click();

/** A button of what lies on top of the screen. */
export const onSheet = ({ page }: Person, name: string | RegExp) =>
  page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name, exact: typeof name === 'string' });

export const openTab = ({ page }: Person, name: string) =>
  page.getByRole('tab', { name: new RegExp(`^${name}`) }).click();

export const seen = ({ page }: Person, text: string) => page.getByText(text).and(inReach(page)).first();

/** Does something until the sign of its success shows. */
export async function until({ page, told }: Person, sign: Locator, act: () => Promise<unknown>): Promise<void> {
  const advice = page.getByText(ADVICE).and(inReach(page)).filter({ visible: true }).first();
  for (;;) {
    await act();
    await expect(sign.or(advice).filter({ visible: true }).first()).toBeVisible();
    if (await sign.isVisible()) return;
    told.push((await advice.textContent()) ?? '');
    await page.waitForTimeout(PATIENCE_MS);
  }
}
