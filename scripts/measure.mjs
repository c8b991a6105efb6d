// npm run measure: sizes and speeds, in one run on one machine. Nothing fails here; the table is what we steer by.
import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, constants } from 'node:zlib';
import { measureCalendar } from './measure-calendar.mjs';
import { buildWeb, fail, findChromium, install, run, startSchool } from './tools.mjs';

const RUNS = 5;
const CPU_SLOWDOWN = 4;

await install();
const [executablePath] = await Promise.all([findChromium(), buildWeb()]);
await buildWeb('dist-blank', './scripts/blank');
const android = await run('expo', ['export', '--platform', 'android', '--output-dir', 'dist-android']);
if (!android.ok) fail('The Android code could not be built.', android.output);

const filesOf = (folder) =>
  readdirSync(folder, { recursive: true })
    .map((name) => join(folder, name))
    .filter((path) => statSync(path).isFile());
const bytecode = filesOf('dist-android').filter((path) => path.endsWith('.hbc'));
const megabytes = bytecode.reduce((sum, path) => sum + statSync(path).size, 0) / 1e6;

const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath });
const brotli = (body) => brotliCompressSync(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }).length / 1000;

/** Opens the page a few times as a slow phone would; gives the middle time and what was loaded. */
async function open(origin, ready, prepare) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, reducedMotion: 'reduce' });
  await prepare?.(await context.newPage(), origin);
  const times = [];
  let code = 0;
  let fonts = 0;
  for (let count = 0; count < RUNS; count++) {
    const page = await context.newPage();
    const devtools = await context.newCDPSession(page);
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
    const loaded = [];
    page.on('response', (response) => {
      if (response.url().startsWith(origin) && !response.url().includes('/api/')) loaded.push(response);
    });
    const began = performance.now();
    await page.goto(origin, { waitUntil: 'commit' });
    await ready(page).waitFor();
    times.push(performance.now() - began);
    if (count === 0) {
      await page.waitForLoadState('networkidle');
      for (const response of loaded) {
        const size = brotli(await response.body().catch(() => ''));
        if (response.url().includes('.ttf')) fonts += size;
        else code += size;
      }
    }
    await page.close();
  }
  await context.close();
  return { ms: times.toSorted((a, b) => a - b)[Math.floor(RUNS / 2)], code, fonts };
}

async function signIn(page, origin, person = /Zofia/) {
  await page.goto(origin);
  const [issuer] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: 'Zaloguj się' }).click(),
  ]);
  await issuer.getByRole('button', { name: person }).click();
  await home(page).waitFor();
  await page.close();
}
const home = (page) => page.getByRole('tab', { name: /Dziś/ });

const blankSchool = await startSchool('dist-blank');
const school = await startSchool('dist');
const blank = await open(blankSchool.origin, (page) => page.getByText('pelvan'));
const login = await open(school.origin, (page) => page.getByRole('button', { name: 'Zaloguj się' }));
const kept = await open(school.origin, home, signIn);
const calendar = await measureCalendar(browser, school, signIn, CPU_SLOWDOWN);
await browser.close();
blankSchool.stop();
school.stop();

const row = (name, { ms, code, fonts }) => ({
  page: name,
  'code, KB (brotli)': Math.round(code),
  'fonts, KB': Math.round(fonts),
  [`ready at ${CPU_SLOWDOWN}× slowdown, ms`]: Math.round(ms),
  'times the blank page': Number((ms / blank.ms).toFixed(2)),
});
console.log(`Android bytecode: ${megabytes.toFixed(1)} MB`);
console.table([row('blank', blank), row('sign-in', login), row('home, session kept', kept)]);
console.log(`A week of 500 lessons at ${CPU_SLOWDOWN}× slowdown:`);
console.table({
  'press on the tab to the drawn week, ms': Math.round(calendar.drawn),
  'longest from a drag step to the next paint, ms': Math.round(calendar.step),
});
