// How the calendar takes a week of 500 lessons on a slow tablet.

import { LOOK_MS, openDevice, slowDown } from '../browser.mjs';

const LESSONS = 500;
const DRAG_STEPS = 60;

/**
 * Gives the times from the press on the tab to the first lessons and to the whole week, the longest pause between them,
 * and the longest time from a drag step to the next paint.
 */
export async function measureCalendar(browser, school) {
  const { origin } = school;
  await fetch(`${origin}/control/fillWeek`, { method: 'POST', body: JSON.stringify([LESSONS]) });
  const context = await openDevice(browser, school, 'jadwiga', { viewport: { width: 900, height: 1200 } });
  const page = await context.newPage();
  await page.goto(origin);
  const tab = page.getByRole('tab', { name: /Lekcje/ });
  await tab.waitFor();
  await page.waitForTimeout(LOOK_MS);
  await slowDown(page);

  await page.evaluate(watch, LESSONS);
  await tab.click();
  await page.waitForFunction(() => window.drawnAfterMs !== undefined);
  await page.waitForLoadState('networkidle');

  const lesson = page.getByRole('button', { name: /Przytrzymaj, aby przenieść$/ }).first();
  await lesson.hover();
  const { x, y } = await lesson.boundingBox();
  await page.mouse.down();
  await page.waitForTimeout(500);
  await page.evaluate(() => (window.stepsMs.length = 0));
  for (let step = 1; step <= DRAG_STEPS; step++) await page.mouse.move(x + step, y + 2 * step);
  const times = await page.evaluate(() => ({
    first: window.firstAfterMs,
    drawn: window.drawnAfterMs,
    pause: window.pauseMs,
    step: Math.max(...window.stepsMs),
  }));
  await context.close();
  return times;
}

/** Runs in the page. A frame's own timers come after it was painted. */
function watch(lessons) {
  let pressedAt;
  addEventListener('pointerdown', (event) => (pressedAt ??= event.timeStamp), { capture: true });
  let last;
  const look = () => {
    // Each day begins with the button for its free time.
    const drawn = document.querySelectorAll('[aria-label$="dodaj lekcję"] ~ [role="button"]').length;
    setTimeout(() => {
      if (drawn > 0) {
        const now = performance.now() - pressedAt;
        window.firstAfterMs ??= now;
        window.pauseMs = Math.max(window.pauseMs ?? 0, now - (last ?? now));
        last = now;
      }
      if (drawn >= lessons) window.drawnAfterMs = last;
      else requestAnimationFrame(look);
    });
  };
  requestAnimationFrame(look);

  window.stepsMs = [];
  addEventListener(
    'pointermove',
    ({ timeStamp }) =>
      requestAnimationFrame(() => setTimeout(() => window.stepsMs.push(performance.now() - timeStamp))),
    { capture: true },
  );
}
