// npm run dev: the app rebuilt at each change, beside a demo school that starts anew with its own changes.
import { install, start } from './tools.mjs';

await install();
const school = 'http://127.0.0.1:4300';
const processes = [
  start('node', ['--watch', 'school/main.ts', '--port', '4300', '--controls']),
  start('expo', ['start', '--web'], {
    env: {
      ...process.env,
      PATH: `node_modules/.bin:${process.env.PATH}`,
      PELVAN_API: school,
      PELVAN_ISSUER: `${school}/id`,
      PELVAN_MOBILE_CONFIG: `${school}/.well-known/pelvan-mobile.json`,
    },
  }),
];
for (const one of processes) one.on('exit', () => processes.forEach((other) => other.kill()));
