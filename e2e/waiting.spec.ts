// One reply that never comes, or a part of the school that is down, must not take the rest of a page along.

import type { Page } from '@playwright/test';
import { user, type AccountName } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';

// High enough for all that a page shows.
test.use({ viewport: { width: 390, height: 3000 } });

/** What stands on the page, and the reads that it can't do without. */
type FirstPage = { person: AccountName; address: string; shows: Record<string, string[]> };

const PAGES: FirstPage[] = [
  {
    person: 'kacper',
    address: '/',
    shows: {
      'Plan dnia': [],
      'Otwórz pokój': ['/lessons'],
      Rozpatrz: [],
      'Do oznaczenia · 13': ['/todo'],
      'Wolne terminy': ['/todo'],
      'Odprawa dnia': ['/lessons'],
    },
  },
  {
    person: 'kacper',
    address: '/lessons',
    shows: { 'Pokaż odwołane': [], Rozpatrz: ['/term-proposals'], 'Pole trójkąta i żagiel': ['/lessons'] },
  },
  {
    person: 'kacper',
    address: '/work',
    shows: { Raporty: [], Ocenione: [], 'Trzy zagadki z wagą': ['/submissions/review-queue'] },
  },
  {
    person: 'kacper',
    address: `/people/${user('zofia').id}`,
    shows: {
      Napisz: [],
      'Python od zera do węża': ['/courses', '/enrollments'],
      'pt 5 mar 17:00': ['/lessons'],
      'pt 26 lut 17:00': ['/lessons'],
    },
  },
];

/** No lesson begins or ends while a page is watched. */
const QUIET = '2027-03-03T17:35:00+01:00';

/** A read as the app names it, whatever ids are in it. */
const readOf = (address: string) =>
  new URL(address).pathname.replace(/^\/api\/v1/, '').replaceAll(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, '*');

/** All that a page reads as long as everything goes well. */
async function readsOf(page: Page, address: string): Promise<string[]> {
  const reads = new Set<string>();
  page.on('request', (request) => {
    if (request.method() === 'GET' && request.url().includes('/api/')) reads.add(readOf(request.url()));
  });
  await page.goto(address, { waitUntil: 'networkidle' });
  page.removeAllListeners('request');
  return [...reads];
}

declare global {
  interface Window {
    moved: Set<string>;
  }
}

/** Runs in the page: from now on notes what no longer stands where it does. */
function watchPlaces() {
  // oxlint-disable-next-line unicorn/consistent-function-scoping -- the page knows nothing from outside
  const placeOf = (element: Element) => {
    const { y, height } = element.getBoundingClientRect();
    return `${Math.round(y)} (${Math.round(height)} high)`;
  };
  const stands = [...document.body.querySelectorAll('*')].map((element) => ({
    element,
    place: placeOf(element),
    text: element.textContent.slice(0, 40),
  }));
  window.moved = new Set();
  new MutationObserver(() => {
    for (const { element, place, text } of stands)
      if (text && placeOf(element) !== place) window.moved.add(`${text}: from ${place} to ${placeOf(element)}`);
  }).observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
}

for (const { person, address, shows } of PAGES) {
  const name = `${address.replace(/[\da-f-]{36}/, '…')} of ${person}`;

  test(`no stalled read holds back the rest of ${name}`, async ({ page, beginAt, signIn }) => {
    test.slow();
    await beginAt(QUIET);
    await signIn(person);
    for (const read of await readsOf(page, address)) {
      const isIt = (url: URL) => readOf(url.href) === read;
      await page.route(isIt, () => {});
      await page.goto(address);
      await page.waitForTimeout(1000);
      await page.clock.runFor(9000);
      for (const [text, needs] of Object.entries(shows))
        if (!needs.includes(read))
          await expect.soft(page.getByText(text).first(), `${text} without ${read}`).toBeVisible({ timeout: 3000 });
      await page.unroute(isIt);
    }
  });

  test(`no failing read moves ${name}`, async ({ page, beginAt, signIn }) => {
    test.slow();
    await beginAt(QUIET);
    await signIn(person);
    for (const read of await readsOf(page, address)) {
      const isIt = (url: URL) => readOf(url.href) === read;
      await page.route(isIt, (route) => route.fulfill({ status: 503, json: {} }));
      await page.goto(address);
      // Until it has been tried a second time.
      await page.waitForTimeout(1500);
      await page.clock.runFor(1000);
      await page.waitForTimeout(300);
      await page.evaluate(watchPlaces);
      for (let second = 0; second < 70; second += 5) {
        await page.clock.runFor(5000);
        await page.waitForTimeout(50);
      }
      expect.soft(await page.evaluate(() => [...window.moved]), `without ${read}`).toEqual([]);
      await page.unroute(isIt);
    }
  });
}
