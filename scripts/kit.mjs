// npm run kit: every part of the kit with its states, in both themes side by side, rebuilt at each change.
import { freePort, install, start } from './tools.mjs';

await install();
const port = await freePort(4500);
// Without that set-up, the app's links go on being checked against the app's own addresses.
const env = { PELVAN_ROUTES: './kit', EXPO_NO_TYPESCRIPT_SETUP: '1' };
start('expo', ['start', '--web', '--port', port], env).on('exit', () => process.exit());
