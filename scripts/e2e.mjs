// npm run e2e [-- calendar]: the browser tests, or those of some files, against the app as it is now.

import { install, prepareBrowserTests, start } from './tools.mjs';

await install();
const settings = await prepareBrowserTests();
start('playwright', ['test', ...process.argv.slice(2)], settings).on('exit', (code) => process.exit(code ?? 1));
