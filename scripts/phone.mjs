// npm run phone [-- calendar]: what people do in the Android app as it is now, or what some files have of it.

import { buildPhone, install, start } from './tools.mjs';

await install();
await buildPhone();
const options = ['test', '--config', 'test/android-host', ...process.argv.slice(2)];
start('playwright', options).on('exit', (code) => process.exit(code ?? 1));
