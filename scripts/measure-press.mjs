// How long a slow phone takes from a press to the first paint of what it brings.

const RUNS = 5;

/**
 * Gives the middle time. `steps` are the names of what is pressed, of which the last one counts; `sign` is where what
 * it brings can be seen, and `text` what stands there. Without an `address` it is on the kit's measuring page; `prepare`
 * signs in, and somebody looks at the page for `lookMs` first.
 */
export async function measurePress(browser, { origin }, press, slowdown) {
  const { address = '/measure', prepare, steps, sign, text = '', lookMs = 0 } = press;
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    reducedMotion: 'reduce',
  });
  await prepare?.(await context.newPage(), origin);
  const times = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await context.newPage();
    const control = (name) => page.locator(`[aria-label="${name}"]`);
    await page.goto(origin + address);
    for (const name of steps.slice(0, -1)) await control(name).tap();
    const last = control(steps.at(-1));
    await last.waitFor();
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(lookMs);
    const devtools = await context.newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    await page.evaluate(watch, { sign, text });
    await last.tap();
    await page.waitForFunction(() => window.drawnAfterMs !== undefined);
    times.push(await page.evaluate(() => window.drawnAfterMs));
    await page.close();
  }
  await context.close();
  return times.toSorted((a, b) => a - b)[Math.floor(RUNS / 2)];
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
