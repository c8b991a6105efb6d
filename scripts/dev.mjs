// npm run dev: the app rebuilt at each change, beside a demo school that starts anew with its own changes.
import { freePort, install, start } from './tools.mjs';

await install();
const [schoolPort, appPort] = await Promise.all([freePort(4300), freePort(8081)]);
const school = `http://127.0.0.1:${schoolPort}`;
const app = `http://localhost:${appPort}`;
const processes = [
  start('expo', ['start', '--web', '--port', appPort], {
    PELVAN_API: school,
    PELVAN_ISSUER: `${school}/id`,
    PELVAN_MOBILE_CONFIG: `${school}/.well-known/pelvan-mobile.json`,
  }),
  start('node', ['--watch', 'school/main.ts', '--port', schoolPort, '--app', app, '--controls']),
];
for (const one of processes) one.on('exit', () => process.exit());
