// npm run dev: the app rebuilt at each change, beside a demo school that starts anew with its own changes.

import { mkdirSync } from 'node:fs';
import { freePort, install, start } from './tools.mjs';

await install();
const [schoolPort, appPort] = await Promise.all([freePort(4300), freePort(8081)]);
const school = `http://127.0.0.1:${schoolPort}`;
const app = `http://localhost:${appPort}`;
const options = ['--port', schoolPort, '--app', app, '--controls', '--sign-ins', '.expo/sign-ins.json'];
mkdirSync('.expo', { recursive: true });
const processes = [
  start('expo', ['start', '--web', '--port', appPort], {
    // One bundle, asked for below: else each screen's first opening waits for one of its own.
    EXPO_NO_METRO_LAZY: '1',
    PELVAN_API: school,
    PELVAN_ISSUER: `${school}/id`,
    PELVAN_MOBILE_CONFIG: `${school}/.well-known/pelvan-mobile.json`,
  }),
  start('node', ['--watch', 'school/main.ts', ...options]),
];
for (const one of processes) one.on('exit', () => process.exit());

/** Has the app built while the browser is still being opened. */
async function askForBundle() {
  const page = await fetch(app).catch(() => null);
  if (!page) return setTimeout(askForBundle, 200);
  const script = /<script src="([^"]+)"/.exec(await page.text())?.[1];
  if (script) await fetch(new URL(script, app));
}
void askForBundle();
