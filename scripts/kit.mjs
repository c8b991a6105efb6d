// npm run kit: every part of the kit with its states, in both themes side by side, rebuilt at each change.

import { freePort, install, start } from './tools.mjs';

await install();
const port = await freePort(4500);
// Expo's TypeScript set-up would have the app's links checked against the addresses of the kit.
const env = { PELVAN_ROUTES: './kit', EXPO_NO_TYPESCRIPT_SETUP: '1' };
start('expo', ['start', '--web', '--port', port], env).on('exit', () => process.exit());
