// One reply that never comes, or a part of the school that is down, must not take the rest of a page along.

import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import type { AccountName } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';

// High enough for all that a page shows.
test.use({ viewport: { width: 390, height: 3000 } });

/** What stands on the page, and the reads that it can't do without. */
type FirstPage = { person: AccountName; address: string; shows: Record<string, string[]> };

const COURSE = ['/me', '/enrollments', '/courses', '/courses/*/modules'];
const PATH = [...COURSE, '/practice/me', '/topic-coverage/tree', '/topic-coverage/entries'];
const unit = (name: string, course: keyof typeof courseIds) =>
  `/learn/lesson/${idOf(`curriculum/${name}`)}?course=${courseIds[course]}`;

const PAGES: FirstPage[] = [
  {
    person: 'zofia',
    address: '/',
    shows: {
      'Dzień dobry': [],
      'Najbliższa lekcja': ['/lessons'],
      'Przejrzyj po zajęciach': PATH,
      'Otwórz Naukę': PATH,
      'Propozycje terminów': ['/term-proposals'],
      nieprzeczytane: ['/conversations/unread-count'],
      'Kolejne lekcje': ['/lessons'],
    },
  },
  {
    person: 'zofia',
    address: '/learn',
    shows: {
      'Matematyka bez łez': ['/enrollments', '/courses'],
      'Przejrzyj po zajęciach': PATH,
      'Raport na dziś': ['/enrollments', '/courses', '/courses/*/daily-report', '/daily-reports'],
      'Prześlij zadanie': ['/enrollments', '/courses'],
      'Ułamki na pizzy': COURSE,
      'Przypomnienie o nauce': ['/enrollments', '/courses'],
      'Zrezygnuj z kursu': ['/enrollments', '/courses'],
    },
  },
  {
    person: 'zofia',
    address: '/lessons',
    shows: {
      'Najbliższa lekcja': ['/lessons'],
      'Poproś o termin': ['/lessons'],
      'Kolejne terminy': ['/lessons'],
      'Wcześniejsze lekcje': ['/lessons'],
    },
  },
  {
    person: 'zofia',
    address: unit('rownania', 'matematyka'),
    shows: {
      'Przejdź lekcję': COURSE,
      'Trzy zagadki z wagą': [...COURSE, '/assignments', '/submissions'],
      'ok. 1 min czytania': [...COURSE, '/courses/*/lessons/*'],
      'Zajęcia pt': [...COURSE, '/lessons'],
      'Minutówka z potęg': [...COURSE, '/practice/tests', '/practice/tests/*/my'],
    },
  },
  {
    person: 'zofia',
    address: unit('petle', 'python'),
    shows: {
      'Lekcja interaktywna': COURSE,
      'Zakończ lekcję': [...COURSE, '/practice/me'],
      'min czytania': [...COURSE, '/courses/*/lessons/*'],
    },
  },
];

/** No lesson begins or ends while a page is watched. */
const QUIET = '2027-03-03T17:35:00+01:00';

/** A read as the app names it, whatever ids are in it. A page may have the same path. */
const readOf = (address: string) =>
  /\/api\/v1(\/[^?]+)/.exec(address)?.[1]?.replaceAll(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, '*');

/** All that a page reads as long as everything goes well. */
async function readsOf(page: Page, address: string): Promise<string[]> {
  const reads = new Set<string>();
  page.on('request', (request) => {
    const read = readOf(request.url());
    if (read && request.method() === 'GET') reads.add(read);
  });
  await page.goto(address, { waitUntil: 'networkidle' });
  page.removeAllListeners('request');
  return [...reads];
}

declare global {
  interface Window {
    shifts: Set<string>;
  }
}

/** Runs in the page: from now on notes what no longer stands as high as it does. */
function watchPlaces() {
  const stands = [...document.body.querySelectorAll('*')].map((element) => ({
    element,
    top: Math.round(element.getBoundingClientRect().y),
    text: element.textContent.slice(0, 40),
  }));
  window.shifts = new Set();
  new MutationObserver(() => {
    for (const { element, top, text } of stands) {
      const now = Math.round(element.getBoundingClientRect().y);
      if (text && now !== top) window.shifts.add(`${text}: from ${top} to ${now}`);
    }
  }).observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
}

for (const { person, address, shows } of PAGES) {
  const name = `${address} of ${person}`;

  test(`no stalled read holds back the rest of ${name}`, async ({ page, beginAt, signIn }) => {
    test.slow();
    await beginAt(QUIET);
    await signIn(person);
    for (const read of await readsOf(page, address)) {
      const isIt = (url: URL) => readOf(url.href) === read;
      await page.route(isIt, () => {});
      await page.clock.install({ time: QUIET });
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
      await page.clock.install({ time: QUIET });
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
      expect.soft(await page.evaluate(() => [...window.shifts]), `without ${read}`).toEqual([]);
      await page.unroute(isIt);
    }
  });
}
