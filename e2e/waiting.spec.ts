// One reply that never comes, or a part of the school that is down, must not take the rest of a page along.

import type { Page, Route } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import { user, type AccountName } from '../school/people/people.ts';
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

/** A read as the app names it, whatever ids are in it; empty for what is no read of the school's data. */
const readOf = ({ pathname }: URL) =>
  pathname.startsWith('/api/')
    ? pathname.replace(/^\/api\/v1/, '').replaceAll(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, '*')
    : '';

const CONTROL = '[tabindex]';

/** Waits until the page has come to rest. */
const rest = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<void>((done) => {
        const restart = () => {
          clearTimeout(timer);
          timer = setTimeout(done, 250);
        };
        let timer = setTimeout(done, 250);
        new MutationObserver(restart).observe(document.body, { subtree: true, childList: true, characterData: true });
      }),
  );

/** Opens the page once for each of its reads, which fares as `answer` says, and looks at it without that. */
async function openWithoutEach(
  page: Page,
  address: string,
  answer: (route: Route) => unknown,
  look: (read: string) => Promise<void>,
) {
  const reads = new Set<string>();
  page.on('request', (request) => request.method() === 'GET' && reads.add(readOf(new URL(request.url()))));
  await page.goto(address, { waitUntil: 'networkidle' });
  page.removeAllListeners('request');
  reads.delete('');
  for (const read of reads) {
    const isIt = (url: URL) => readOf(url) === read;
    await page.clock.setSystemTime(QUIET);
    await page.route(isIt, answer);
    await page.goto(address);
    await page.locator(CONTROL).first().waitFor();
    await rest(page);
    await look(read);
    await page.unroute(isIt);
  }
}

const never = () => {};
const fail = (route: Route) => route.fulfill({ status: 503, json: {} });

declare global {
  interface Window {
    moved: Set<string>;
  }
}

/** Runs in the page: from now on notes what no longer stands where it does. */
function watchPlaces(of: string) {
  // oxlint-disable-next-line unicorn/consistent-function-scoping -- the page knows nothing from outside
  const placeOf = (element: Element) => Math.round(element.getBoundingClientRect().y);
  const stands = [...document.body.querySelectorAll(of)].map((element) => ({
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
    await openWithoutEach(page, address, never, async (read) => {
      await page.clock.runFor(9000);
      for (const [text, needs] of Object.entries(shows))
        if (!needs.includes(read))
          await expect.soft(page.getByText(text).first(), `${text} without ${read}`).toBeVisible({ timeout: 3000 });
    });
  });

  test(`no failing read moves ${name}`, async ({ page, beginAt, signIn }) => {
    test.slow();
    await beginAt(QUIET);
    await signIn(person);
    await openWithoutEach(page, address, fail, async (read) => {
      // It is tried a second time at once, and then each minute.
      await page.clock.runFor(1000);
      await page.waitForTimeout(300);
      await page.evaluate(watchPlaces, ':not(:has(*))');
      for (let second = 0; second < 70; second += 5) {
        await page.clock.runFor(5000);
        await page.waitForTimeout(50);
      }
      expect.soft(await page.evaluate(() => [...window.moved]), `without ${read}`).toEqual([]);
    });
  });
}

const LATE: Partial<Record<AccountName, string[]>> = {
  kacper: ['/', '/lessons', '/work', `/people/${user('zofia').id}`],
  // She has no students of her own.
  jadwiga: ['/work'],
  zofia: ['/', '/learn', '/lessons'],
};

for (const [person, addresses] of Object.entries(LATE))
  test(`no late read moves what ${person} can press`, async ({ page, beginAt, signIn }) => {
    test.slow();
    // Here most texts need another line, and the calendar scrolls.
    await page.setViewportSize({ width: 360, height: 640 });
    await beginAt(QUIET);
    await signIn(person as AccountName);
    for (const address of addresses) {
      let late = Promise.withResolvers<void>();
      const hold = async (route: Route) => {
        await late.promise;
        await route.continue();
      };
      await openWithoutEach(page, address, hold, async (read) => {
        await page.evaluate(watchPlaces, CONTROL);
        late.resolve();
        await rest(page);
        expect.soft(await page.evaluate(() => [...window.moved]), `${address} with a late ${read}`).toEqual([]);
        late = Promise.withResolvers();
      });
    }
  });
