// npm start: everything from a fresh checkout to the app in a browser, with a demo school behind it.

import { buildWeb, freePort, install, start } from './tools.mjs';

await install();
await buildWeb();
const port = process.env.PORT ?? (await freePort(4300));
start('node', ['school/main.ts', '--port', port, '--web', 'dist']).on('exit', (code) => process.exit(code ?? 1));
