// How long a slow phone takes from a press to the first paint of what it brings.

import { middle, openDevice, slowDown } from '../browser.mjs';

const RUNS = 5;

/**
 * Gives the middle time. `steps` are the names of what is pressed, of which the last one counts; `sign` is where what
 * it brings can be seen, and `text` what stands there. Without an `address` it is on the kit's measuring page; the
 * `person` is signed in, and looks at the page for `lookMs` first.
 */
export async function measurePress(browser, school, press) {
  const { address = '/measure', person, steps, sign, text = '', lookMs = 0 } = press;
  const context = await openDevice(browser, school, person, { hasTouch: true });
  const times = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await context.newPage();
    const control = (name) => page.locator(`[aria-label="${name}"]`);
    await page.goto(school.origin + address);
    for (const name of steps.slice(0, -1)) await control(name).tap();
    const last = control(steps.at(-1));
    await last.waitFor();
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(lookMs);
    await slowDown(page);
    await page.evaluate(watch, { sign, text });
    await last.tap();
    await page.waitForFunction(() => window.drawnAfterMs !== undefined);
    times.push(await page.evaluate(() => window.drawnAfterMs));
    await page.close();
  }
  await context.close();
  return middle(times);
}

/** Runs in the page. A frame's own timers come after it was painted. */
function watch({ sign, text }) {
  let pressedAt;
  addEventListener('touchend', (event) => (pressedAt = event.timeStamp), { capture: true });
  const look = () => {
    const shown = document.querySelector(sign);
    const isShown = shown?.checkVisibility() && shown.textContent.includes(text);
    if (pressedAt === undefined || !isShown) requestAnimationFrame(look);
    else setTimeout(() => (window.drawnAfterMs = performance.now() - pressedAt));
  };
  requestAnimationFrame(look);
}
