// The browser that measures and takes pictures, and the people in it.

import { findChromium } from './tools.mjs';

export async function openBrowser(args = []) {
  // Not at the top: the packages may only just have been installed.
  const [executablePath, { chromium }] = await Promise.all([findChromium(), import('@playwright/test')]);
  return chromium.launch({ executablePath, args });
}

/** A phone, unless told otherwise; of somebody who is signed in, when a person is named. `time` sets its clock. */
export async function openDevice(browser, { origin }, person, { time, ...options } = {}) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    reducedMotion: 'reduce',
    ...options,
  });
  if (time) await context.clock.install({ time });
  if (!person) return context;
  const page = await context.newPage();
  await page.goto(origin);
  const [issuer] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: 'Zaloguj się' }).click(),
  ]);
  await issuer.locator(`button[value="${person}"]`).click();
  await page.getByRole('tab', { name: /Dziś/ }).waitFor();
  await page.close();
  return context;
}

/** So many times slower than this machine. */
export const SLOWDOWN = 4;

export async function slowDown(page) {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return devtools;
}

/** So long somebody looks at the first page, while the code of the other tabs comes: a press then waits for none. */
export const LOOK_MS = 2500;

export const middle = (times) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)];
