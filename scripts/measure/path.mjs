// How a slow phone takes a course of a whole school year.

import { LOOK_MS, openDevice, slowDown } from '../browser.mjs';

const LESSONS = 120;
const STEPS = 60;
const STEP_PX = 160;

/**
 * Gives the time from the press on the tab until what is in view is painted, and until the path below it is drawn too
 * and the next touch gets its answer; and the longest pause between frames while it scrolls.
 */
export async function measurePath(browser, school) {
  const { origin } = school;
  await fetch(`${origin}/control/lengthenPath`, { method: 'POST', body: JSON.stringify([LESSONS]) });
  const context = await openDevice(browser, school, 'zofia');
  const page = await context.newPage();
  await page.goto(origin);
  const tab = page.getByRole('tab', { name: /Nauka/ });
  await tab.waitFor();
  await page.waitForTimeout(LOOK_MS);
  await slowDown(page);

  await page.evaluate(watch);
  await tab.click();
  await page.waitForFunction(() => window.drawnAfterMs !== undefined);
  await page.waitForLoadState('networkidle');

  await page.mouse.move(200, 600);
  await page.evaluate(() => (window.pausesMs.length = 0));
  for (let step = 0; step < STEPS; step++) await page.mouse.wheel(0, STEP_PX);
  const times = await page.evaluate(() => ({
    seen: window.seenAfterMs,
    drawn: window.drawnAfterMs,
    pause: Math.max(...window.pausesMs),
  }));
  await context.close();
  return times;
}

/** Runs in the page. A frame's own timers come after it was painted. */
function watch() {
  let pressedAt;
  addEventListener('pointerdown', (event) => (pressedAt ??= event.timeStamp), { capture: true });
  window.pausesMs = [];
  let before = performance.now();
  const look = (now) => {
    window.pausesMs.push(now - before);
    before = now;
    const isDrawn = pressedAt && document.querySelector('[role="button"][aria-label^="Ułamki na pizzy, "]');
    if (isDrawn) {
      window.seenAfterMs ??= performance.now() - pressedAt;
      setTimeout(() => (window.drawnAfterMs ??= performance.now() - pressedAt));
    }
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}
