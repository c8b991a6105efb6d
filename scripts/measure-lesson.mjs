// How long a slow phone takes to draw the content of a lesson, once it is there.

const RUNS = 5;

/** Gives the middle time from a press on the kit's measuring page to the first paint of what it draws. */
export async function measureLesson(browser, { origin }, name, text, slowdown) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, reducedMotion: 'reduce' });
  const times = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await context.newPage();
    await page.goto(`${origin}/measure`);
    const button = page.getByRole('button', { name });
    await button.waitFor();
    await page.waitForLoadState('networkidle');
    const devtools = await context.newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    await page.evaluate(watch, text);
    await button.click();
    await page.waitForFunction(() => window.drawnAfterMs !== undefined);
    times.push(await page.evaluate(() => window.drawnAfterMs));
    await page.close();
  }
  await context.close();
  return times.toSorted((a, b) => a - b)[Math.floor(RUNS / 2)];
}

/** Runs in the page. A frame's own timers come after it was painted. */
function watch(text) {
  let pressedAt;
  addEventListener('click', (event) => (pressedAt = event.timeStamp), { capture: true });
  const look = () => {
    const shown = document.querySelector('[role="main"]')?.textContent.includes(text);
    if (pressedAt === undefined || !shown) requestAnimationFrame(look);
    else setTimeout(() => (window.drawnAfterMs = performance.now() - pressedAt));
  };
  requestAnimationFrame(look);
}
