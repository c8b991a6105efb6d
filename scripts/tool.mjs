// npm run types, lint, format and unit: one tool, once its packages are there.

import { install, start } from './tools.mjs';

await install();
const [command, ...options] = process.argv.slice(2);
start(command, options).on('exit', (code) => process.exit(code ?? 1));
