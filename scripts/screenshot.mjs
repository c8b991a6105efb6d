// node scripts/screenshot.mjs: the picture in the README, taken of the app as it is, on a Wednesday afternoon.

import { openBrowser, openDevice } from './browser.mjs';
import { buildWeb, install, startSchool } from './tools.mjs';

const AFTERNOON = '2027-01-13T14:20:00+01:00';

await install();
await buildWeb();
const browser = await openBrowser();
const school = await startSchool('dist');
await fetch(`${school.origin}/control/reset`, { method: 'POST', body: JSON.stringify([AFTERNOON]) });

/** `text` is what comes last on a busy machine. */
async function shoot(person, path, text, colorScheme, width, height, scroll = 0) {
  const context = await openDevice(browser, school, person, {
    viewport: { width, height },
    deviceScaleFactor: 1.5,
    colorScheme,
    timezoneId: 'Europe/Warsaw',
    time: AFTERNOON,
  });
  const page = await context.newPage();
  await page.goto(school.origin + path);
  await page.getByText(text).first().waitFor();
  await page.waitForLoadState('networkidle');
  await page.mouse.move(width / 2, height - 100);
  await page.mouse.wheel(0, scroll);
  await page.waitForTimeout(500);
  const picture = await page.screenshot();
  await context.close();
  return `data:image/png;base64,${picture.toString('base64')}`;
}

const [tablet, home, learning] = [
  await shoot('kacper', '/lessons', 'Antoni Mazurek', 'light', 880, 760, 260),
  await shoot('zofia', '/', 'Kacper Wilczek', 'dark', 390, 760),
  await shoot('zofia', '/learn', 'Potęgi, czyli króliki', 'dark', 390, 760),
];
const page = await browser.newPage({ viewport: { width: 1320, height: 640 } });
await page.setContent(`
  <style>
    body { display: flex; gap: 30px; justify-content: center; align-items: center; margin: 0; height: 640px;
      background: linear-gradient(120deg, #20243c, #0c0d11 70%) }
    img { height: 560px; border-radius: 18px; box-shadow: 0 0 0 1px #fff2, 0 20px 60px #0009 }
  </style>
  ${[tablet, home, learning].map((picture) => `<img src="${picture}">`).join('')}`);
await page.screenshot({ path: 'docs/pelvan.png' });
await browser.close();
school.stop();
