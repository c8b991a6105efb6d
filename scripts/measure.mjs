// npm run measure: sizes and speeds, in one run on one machine. Nothing fails here; the table is what we steer by.

import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { brotliCompressSync, constants } from 'node:zlib';
import { idOf } from '../school/base/ids.ts';
import { LOOK_MS, middle, openBrowser, openDevice, SLOWDOWN, slowDown } from './browser.mjs';
import { measureCalendar } from './measure/calendar.mjs';
import { MADE_UP_DEVICES, measureCall } from './measure/call.mjs';
import { measureMessages } from './measure/messages.mjs';
import { measurePath } from './measure/path.mjs';
import { measurePhones } from './measure/phone.mjs';
import { measurePress } from './measure/press.mjs';
import { buildPhone, buildWeb, fail, install, run, startSchool } from './tools.mjs';

const RUNS = 5;
/** Code that comes later than this is fetched in advance, for other screens. */
const SETTLE_MS = 500;
/** What most starts are like: the app was away for longer than an access token lives, and the service is far. */
const LATER = { awayMs: 20 * 60_000, latency: 300 };

await install();
console.log('Measuring (about five minutes)…');
await buildWeb();
await buildWeb('dist-blank', './scripts/blank');
await buildWeb('dist-kit', './kit');
await buildPhone('dist-phone-blank', './scripts/blank');
await buildPhone();
const options = ['--platform', 'android', '--source-maps', '--output-dir', 'dist-android'];
const android = await run('expo', ['export', ...options]);
if (!android.ok) fail('The Android code could not be built.', android.output);

const filesOf = (folder) =>
  readdirSync(folder, { recursive: true })
    .map((name) => join(folder, name))
    .filter((path) => statSync(path).isFile());
const bytecode = filesOf('dist-android').filter((path) => path.endsWith('.hbc'));
const megabytes = bytecode.reduce((sum, path) => sum + statSync(path).size, 0) / 1e6;

const browser = await openBrowser(MADE_UP_DEVICES);
const brotli = (body) => brotliCompressSync(body, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }).length / 1000;

// Asked at each frame: the usual waiting looks only now and then.
const isThere = (text) => document.getElementById('root')?.textContent.includes(text);

/**
 * Opens the page as a slow phone would: once for what it loads, then a few times for the middle time, each so much
 * later than the one before.
 */
async function open(at, text, person, { awayMs = 0, latency = 0 } = {}) {
  const { origin } = at;
  const context = await openDevice(browser, at, person);
  const times = [];
  const loaded = [];
  let code = 0;
  for (let count = 0; count <= RUNS; count++) {
    const page = await context.newPage();
    const devtools = await slowDown(page);
    const line = { offline: false, downloadThroughput: -1, uploadThroughput: -1 };
    if (latency > 0) await devtools.send('Network.emulateNetworkConditions', { ...line, latency });
    if (awayMs > 0) {
      await fetch(`${origin}/control/expireTokens`, { method: 'POST' });
      await page.addInitScript(setClockAhead, (count + 1) * awayMs);
    }
    if (count === 0) page.on('response', (response) => loaded.push(response));
    const began = performance.now();
    await page.goto(origin, { waitUntil: 'commit' });
    await page.waitForFunction(isThere, text, { polling: 'raf' });
    if (count > 0) times.push(performance.now() - began);
    else {
      await page.waitForTimeout(SETTLE_MS);
      // Of what has come by now: more comes meanwhile.
      const sizes = await Promise.all(loaded.map(sizeOf));
      code = sizes.reduce((sum, size) => sum + size, 0);
    }
    await page.close();
  }
  await context.close();
  return { ms: middle(times), code };
}

/** Runs in the page, before anything else. */
function setClockAhead(ms) {
  const { now } = Date;
  globalThis.Date = class extends Date {
    static now = () => now() + ms;
    constructor(...given) {
      super(...(given.length > 0 ? given : [now() + ms]));
    }
  };
}

/** In KB, as it would travel. Fonts come after the first draw, and data is not code. */
async function sizeOf(response) {
  const isCode = /\/$|\.(js|css|html)$/.test(response.url()) && !response.url().includes('/api/');
  return isCode ? brotli(await response.body().catch(() => '')) : 0;
}

const blankSchool = await startSchool('dist-blank');
const school = await startSchool('dist');
process.env.PELVAN_API = school.origin;
process.env.PELVAN_ISSUER = `${school.origin}/id`;
process.env.PELVAN_MOBILE_CONFIG = `${school.origin}/.well-known/pelvan-mobile.json`;
const [blankPhone, phone] = await measurePhones([
  { build: 'dist-phone-blank', text: 'pelvan' },
  { build: 'dist-phone', text: 'pelvan.' },
]);
const blank = await open(blankSchool, 'pelvan');
const login = await open(school, 'Zaloguj się');
const kept = await open(school, 'Dziś', 'zofia');
const later = await open(school, 'Dziś', 'zofia', LATER);
const lessons = await open(school, 'Kolejne lekcje', 'zofia', LATER);
const calendar = await measureCalendar(browser, school);
/** The quiz of the first lesson of mathematics. */
const QUIZ = `/practice/new?course=${idOf('course/matematyka')}&kind=LESSON&lesson=${idOf('curriculum/ulamki')}`;
const OPTION = 'Żadna, bo na stole siedział pies';
const inQuiz = (steps, sign) => measurePress(browser, school, { address: QUIZ, person: 'zofia', steps, sign });
const answer = await inQuiz([OPTION], '[aria-checked="true"]');
const next = await inQuiz([OPTION, 'Sprawdź', 'Dalej'], '[aria-label="Prawda"]');
const emojiPanel = {
  address: `/messages/${idOf('conversation/kacper-zofia')}`,
  person: 'zofia',
  steps: ['Emoji'],
  sign: '[aria-label="Panel emoji"]',
  // By then it is drawn, unseen.
  lookMs: LOOK_MS,
  text: '😀',
};
const emoji = await measurePress(browser, school, emojiPanel);
const path = await measurePath(browser, school);
const call = await measureCall(browser, school);
const messages = await measureMessages(browser, school);
const kit = await startSchool('dist-kit');
const drawn = (name, text) => measurePress(browser, kit, { steps: [name], sign: '[role="main"]', text });
const note = await drawn('note', 'Pętla powtarza');
const diagram = await drawn('diagram', 'Klawiatura');
await browser.close();
blankSchool.stop();
school.stop();
kit.stop();

const row = (name, { ms, code }) => ({
  page: name,
  'code, KB (brotli)': Math.round(code),
  [`ready at ${SLOWDOWN}× slowdown, ms`]: Math.round(ms),
  'times the blank page': Number((ms / blank.ms).toFixed(2)),
});
console.log('Android:');
console.table({
  'bytecode, MB': Number(megabytes.toFixed(1)),
  'start in Node, ms of processor time': Math.round(phone),
  'times the blank app': Number((phone / blankPhone).toFixed(2)),
});
console.table([
  row('blank', blank),
  row('sign-in', login),
  row('home, session kept', kept),
  row(`the same after 20 minutes, latency ${LATER.latency} ms`, later),
  row('its lessons', lessons),
]);
console.log(`A week of 500 lessons at ${SLOWDOWN}× slowdown:`);
console.table({
  'press on the tab to the first lessons, ms': Math.round(calendar.first),
  'to the whole week, ms': Math.round(calendar.drawn),
  'longest pause between them, ms': Math.round(calendar.pause),
  'longest from a drag step to the next paint, ms': Math.round(calendar.step),
});
console.log(`A course of 120 lessons at ${SLOWDOWN}× slowdown:`);
console.table({
  'press on the tab to what is in view, ms': Math.round(path.seen),
  'to the drawn path, ms': Math.round(path.drawn),
  'longest pause while it scrolls, ms': Math.round(path.pause),
});
console.log(`Messages at ${SLOWDOWN}× slowdown:`);
console.table({
  'tap on a conversation of 1,000 to its last message, ms': Math.round(messages.opened),
  'longest pause while it is read back, ms': Math.round(messages.pause),
  'key press to its letter, 500 messages above, ms': Math.round(messages.letter),
  'tap to the open emoji panel, ms': Math.round(emoji),
});
console.log(`Video lessons at ${SLOWDOWN}× slowdown:`);
console.table({ 'press on “join” to the first picture of the other, ms': Math.round(call) });
console.log(`Lessons and questions at ${SLOWDOWN}× slowdown:`);
console.table({
  'reply to the first paint of a note of 30 KB, ms': Math.round(note),
  'of a diagram of 20 nodes, ms': Math.round(diagram),
  'tap on an answer to its mark, ms': Math.round(answer),
  'tap on “next” to the next question, ms': Math.round(next),
});
