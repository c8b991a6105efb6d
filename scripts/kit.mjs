// npm run kit: every part of the kit with its states, in both themes side by side, rebuilt at each change.
import { install, start } from './tools.mjs';

await install();
start('expo', ['start', '--web', '--port', '4500'], {
  env: { ...process.env, PATH: `node_modules/.bin:${process.env.PATH}`, PELVAN_ROUTES: './kit' },
});
