// On a cheap phone with a bad connection, what loads late must not push away what a finger is on its way to.

import type { Page } from '@playwright/test';
import { idOf } from '../school/base/index.ts';
import { courseIds } from '../school/courses/courses.ts';
import type { AccountName } from '../school/people/people.ts';
import { expect, test } from './fixtures.ts';
import { button, press } from './hands.ts';
import { idOfLesson } from './lessons.ts';

// Higher than a phone: fingers scroll while a page loads, and what lies further down counts as well.
test.use({ viewport: { width: 360, height: 1500 }, hasTouch: true });

type Control = { element: HTMLElement; name: string; y: number; height: number };
declare global {
  interface Window {
    moves: string[];
  }
}

/** Runs in the page: notes each control that moves by more than half its height after it could be pressed. */
function watchControls() {
  const LOOK_MS = 100;
  /** What a press itself moves has come to rest by then. */
  const PRESS_MS = 300;
  const CONTROLS =
    'button, a, input, textarea, [role=button], [role=tab], [role=radio], [role=checkbox], [role=switch]';
  let seen: Control[] = [];
  let restsAt = 0;
  window.moves = [];

  const look = () => {
    setTimeout(look, LOOK_MS);
    if (performance.now() < restsAt) return;
    const inReach = [...document.querySelectorAll<HTMLElement>(CONTROLS)].flatMap((element): Control[] => {
      const { x, y, width, height } = element.getBoundingClientRect();
      const isOnTop = element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      if (!isOnTop || element.closest(':disabled, [aria-disabled=true]')) return [];
      return [{ element, name: element.ariaLabel ?? element.textContent, y, height }];
    });
    for (const { element, name, y, height } of seen) {
      // It may have been drawn anew in another place.
      const now = element.checkVisibility() ? element : inReach.find((one) => one.name === name)?.element;
      const by = now ? Math.round(now.getBoundingClientRect().y - y) : 0;
      if (Math.abs(by) > height / 2) window.moves.push(`${name}: ${by} px`);
    }
    seen = inReach;
  };
  look();
  addEventListener(
    'pointerup',
    () => {
      restsAt = performance.now() + PRESS_MS;
      seen = [];
    },
    true,
  );
}

async function slowDown(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  const speed = { downloadThroughput: 100_000, uploadThroughput: 100_000 };
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await devtools.send('Network.emulateNetworkConditions', { offline: false, latency: 400, ...speed });
}

const addressOf = (lesson: string) => `/lessons/${idOfLesson(lesson)}`;

/** The first pages of each role, and the way to each sheet with free terms. */
const PAGES: Record<string, [address: string, ...buttons: string[]][]> = {
  zofia: [
    ['/'],
    ['/lessons', 'Poproś o termin', 'Matematyka bez łez – klasa 8', 'Co tydzień'],
    [addressOf('far'), 'Przełóż lekcję'],
    ['/learn'],
    [`/learn/lesson/${idOf('curriculum/rownania')}`],
    ['/messages'],
    ['/profile'],
    [`/practice/new?course=${courseIds.python}&kind=REVIEW`],
  ],
  kacper: [
    ['/', 'Rozpatrz', 'Inny termin: Antoni Mazurek'],
    ['/lessons'],
    [addressOf('zofia/7'), 'Przełóż'],
    ['/work'],
    ['/messages'],
  ],
  jadwiga: [['/'], ['/lessons']],
  ryszard: [['/']],
};

for (const [person, pages] of Object.entries(PAGES))
  test(`nothing moves under the finger of ${person}`, async ({ page, beginAt, signIn }) => {
    test.slow();
    await beginAt('2027-03-03T16:10:00+01:00');
    await signIn(person as AccountName);
    // The code of the other tabs is there by now.
    await page.waitForTimeout(3000);
    await page.addInitScript(watchControls);
    await slowDown(page);
    for (const [address, ...buttons] of pages) {
      await page.goto(address, { waitUntil: 'networkidle' });
      const loading = page.getByRole('progressbar', { name: 'Ładowanie' });
      for (const name of buttons) {
        await expect(loading).toHaveCount(0);
        await press(page, name);
      }
      if (buttons.length > 0) await expect(button(page, /^Wybierz termin/).first()).toBeVisible();
      await expect(loading).toHaveCount(0);
      // What comes after the last skeleton moves things too.
      await page.waitForTimeout(1000);
      expect.soft(await page.evaluate(() => window.moves), address).toEqual([]);
    }
  });
