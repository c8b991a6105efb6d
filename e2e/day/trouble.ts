// What a bad connection and a full phone do to people.

import type { Request, Route } from '@playwright/test';
import type { DemoSchool } from '../../school/school.ts';
import { expect } from '../fixtures.ts';
import type { Person } from './person.ts';

const AWAY_MS = 10_000;
const QUIET_MS = 3000;
/** A renewal that failed is tried again after ten seconds. */
const RENEWED_MS = 30_000;

/** A phone has the code of all screens. A browser still fetches it for a moment, once the first one shows. */
async function hasAllCode({ page }: Person) {
  const more = { predicate: (request: Request) => request.url().endsWith('.js'), timeout: QUIET_MS };
  while (await page.waitForEvent('request', more).catch(() => null));
}

/** The connection goes, and is back after a while; the person goes on meanwhile. */
export async function loseConnection(person: Person, school: DemoSchool) {
  await hasAllCode(person);
  const context = person.page.context();
  await context.setOffline(true);
  school.control.dropSockets();
  setTimeout(() => void context.setOffline(false).catch(() => {}), AWAY_MS);
}

/** The app is closed as it stands, and opened again. */
export async function reopen(person: Person) {
  const context = person.page.context();
  await person.page.close();
  person.page = await context.newPage();
  await person.page.goto('/');
  await expect(person.page.getByRole('tab', { name: /^Dziś/ })).toBeVisible();
}

async function loseReply(route: Route) {
  await route.fetch();
  await route.abort();
}

/**
 * The reply to a renewal of the sign-in is lost. What it replaced is spent, so the next renewal ends the session, and
 * the person has to sign in again.
 */
export async function loseSignIn(person: Person, school: DemoSchool) {
  await person.page.context().route('**/openid-connect/token', loseReply, { times: 1 });
  school.control.expireTokens();
  await reopen(person);
  const { page } = person;
  await expect(page.getByText('Sesja wygasła. Zaloguj się ponownie.')).toBeVisible({ timeout: RENEWED_MS });
  await page.getByRole('button', { name: 'Zaloguj się' }).click();
  await expect(page.getByRole('tab', { name: /^Dziś/ })).toBeVisible();
}
