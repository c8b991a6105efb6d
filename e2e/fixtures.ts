// What every browser test starts from: the app as it was built, and a demo school that no other test touches.

import { expect, test as base, type Browser, type Page } from '@playwright/test';
import type { AccountName } from '../school/people/people.ts';
import { startSchool, type DemoSchool } from '../school/school.ts';

type Fixtures = {
  /** Has the test take place at another time, for the school and for the page. Comes before the sign-in. */
  beginAt: (time: string) => Promise<void>;
  /** Goes through the login as a person does, and waits for the app to open. */
  signIn: (person: AccountName) => Promise<void>;
  /** No test may find a secret in what the page writes to its console. */
  quietConsole: void;
};

export const chooseAccount = async (page: Page, person: AccountName) => {
  const [issuer] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: 'Zaloguj się' }).click(),
  ]);
  await issuer.locator(`button[value="${person}"]`).click();
};

/** Somebody more on a device of their own, which may have to be prepared before the app starts. */
export async function comeAlong(
  browser: Browser,
  person: AccountName,
  prepare?: (page: Page) => Promise<unknown>,
): Promise<Page> {
  const page = await (await browser.newContext()).newPage();
  await prepare?.(page);
  await page.goto('/');
  await chooseAccount(page, person);
  await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
  return page;
}

/** A time as the fields of the browser take it, which is in Warsaw whatever the school's own zone. */
export const fieldsOf = (time: string) => {
  const [day = '', clock = ''] = new Date(time).toLocaleString('sv-SE', { timeZone: 'Europe/Warsaw' }).split(' ');
  return { day, clock: clock.slice(0, 5) };
};

export const test = base.extend<Fixtures, { school: DemoSchool }>({
  school: [
    // oxlint-disable-next-line no-empty-pattern -- the test runner reads from it which fixtures are wanted
    async ({}, provide) => {
      const school = await startSchool({ web: process.env.WEB_BUILD ?? 'dist', controls: true });
      await provide(school);
      school.close();
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ browser, school }, provide) => {
    school.control.reset();
    await provide(school.origin);
    // Whoever came along would go on to ask the school during the next tests.
    await Promise.all(browser.contexts().map((context) => context.close()));
  },
  beginAt: async ({ page, school }, provide) => {
    await provide(async (time) => {
      school.control.reset(time);
      await page.clock.install({ time });
    });
  },
  signIn: async ({ page }, provide) => {
    await provide(async (person) => {
      if (page.url() === 'about:blank') await page.goto('/');
      await chooseAccount(page, person);
      await expect(page.getByRole('tab', { name: /Dziś/ })).toBeVisible();
    });
  },
  quietConsole: [
    async ({ context, school }, provide) => {
      const lines: string[] = [];
      context.on('console', (message) => lines.push(message.text()));
      await provide();
      const secrets = (await school.control.requests()).flatMap(({ headers, query, body }) => [
        headers.authorization?.replace('Bearer ', ''),
        query.code,
        ...(body && typeof body === 'object' ? ['code', 'code_verifier', 'refresh_token'] : []).map(
          (name) => (body as Record<string, string>)[name],
        ),
      ]);
      for (const secret of new Set(secrets)) if (secret) expect(lines.join('\n')).not.toContain(secret);
    },
    { auto: true },
  ],
});

export { expect };
