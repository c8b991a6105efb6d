// How a slow phone takes a conversation of a thousand messages.

import { LOOK_MS, middle, openDevice, slowDown } from '../browser.mjs';

const MESSAGES = 1000;
const RUNS = 5;
/** As many of them as are above the composer while one writes. */
const READ_BACK = 500;
const STEP_PX = 160;
const LETTERS = 'Dzień dobry';

/**
 * Gives the middle time from the tap on the conversation to its last message, the longest pause between frames while it
 * is read back, and the middle time from a key press in the composer to its letter.
 */
export async function measureMessages(browser, school) {
  const { origin } = school;
  const bodies = Array.from(
    { length: MESSAGES },
    (_, place) => `Zadanie ${place + 1}. ${'Ile to jest? '.repeat(place % 7)}`,
  );
  await fetch(`${origin}/control/write`, { method: 'POST', body: JSON.stringify(['kacper', 'hania', ...bodies]) });
  const context = await openDevice(browser, school, 'hania', { hasTouch: true });

  const opened = [];
  let page;
  for (let run = 0; run < RUNS; run++) {
    await page?.close();
    page = await context.newPage();
    await page.goto(`${origin}/messages`);
    const conversation = page.getByRole('button', { name: /^Kacper/ });
    await conversation.waitFor();
    await page.waitForTimeout(LOOK_MS);
    await slowDown(page);
    await page.evaluate(watch, `: Zadanie ${MESSAGES}.`);
    await conversation.tap();
    await page.waitForFunction(() => window.openedAfterMs !== undefined);
    opened.push(await page.evaluate(() => window.openedAfterMs));
  }

  await page.waitForLoadState('networkidle');
  await page.mouse.move(200, 400);
  await page.evaluate(() => (window.pausesMs.length = 0));
  while ((await page.evaluate(oldest)) > MESSAGES - READ_BACK)
    for (let step = 0; step < 10; step++) await page.mouse.wheel(0, -STEP_PX);
  const pause = await page.evaluate(() => Math.max(...window.pausesMs));

  await page.getByLabel('Treść wiadomości').tap();
  await page.keyboard.type(LETTERS, { delay: 100 });
  const letters = await page.evaluate(() => window.lettersMs);
  await context.close();
  return { opened: middle(opened), pause, letter: middle(letters) };
}

/** Runs in the page: the number of the oldest message that it holds. */
function oldest() {
  const labels = [...document.querySelectorAll('[aria-label*=": Zadanie "]')].map((one) =>
    one.getAttribute('aria-label'),
  );
  return Math.min(...labels.map((label) => Number(/Zadanie (\d+)/.exec(label)[1])));
}

/** Runs in the page. A frame's own timers come after it was painted. */
function watch(last) {
  let tappedAt;
  addEventListener('touchend', (event) => (tappedAt ??= event.timeStamp), { capture: true });
  window.lettersMs = [];
  addEventListener(
    'keydown',
    ({ timeStamp }) =>
      requestAnimationFrame(() => setTimeout(() => window.lettersMs.push(performance.now() - timeStamp))),
    { capture: true },
  );

  const isInView = () => {
    const box = document.querySelector(`[aria-label*="${last}"]`)?.getBoundingClientRect();
    return box && box.top > 0 && box.bottom < innerHeight;
  };
  window.pausesMs = [];
  let before = performance.now();
  const look = (now) => {
    window.pausesMs.push(now - before);
    before = now;
    if (window.openedAfterMs === undefined && tappedAt && isInView())
      setTimeout(() => (window.openedAfterMs ??= performance.now() - tappedAt));
    requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}
