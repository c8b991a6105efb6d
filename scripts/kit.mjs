// npm run kit: every part of the kit with its states, in both themes side by side, rebuilt at each change.
import { freePort, install, start } from './tools.mjs';

await install();
const port = await freePort(4500);
start('expo', ['start', '--web', '--port', port], { PELVAN_ROUTES: './kit' }).on('exit', () => process.exit());
