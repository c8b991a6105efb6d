// node scripts/kit-shots.mjs [section…]: pictures of the kit page, or of some of its sections, at each window class
// and in both themes, in dist-kit/shots.

import { openBrowser } from './browser.mjs';
import { buildWeb, startSchool } from './tools.mjs';

const sections = process.argv.slice(2);
const pages = sections.length > 0 ? sections.map((name) => [name, `/parts?only=${name}`]) : [['all', '/parts']];

await buildWeb('dist-kit', './kit');
const browser = await openBrowser();
const { origin, stop } = await startSchool('dist-kit');

for (const colorScheme of ['dark', 'light']) {
  for (const width of [390, 700, 1100]) {
    const page = await browser.newPage({ colorScheme });
    for (const [name, path] of pages) {
      await page.setViewportSize({ width, height: 900 });
      await page.goto(origin + path);
      await page.waitForLoadState('networkidle');
      // The page scrolls inside itself: a window as tall as its content shows it whole.
      const height = await page.getByRole('main').evaluate((element) => element.scrollHeight);
      await page.setViewportSize({ width, height });
      const file = `dist-kit/shots/${name}-${colorScheme}-${width}.png`;
      await page.screenshot({ path: file });
      console.log(file);
    }
    await page.close();
  }
}
await browser.close();
stop();
