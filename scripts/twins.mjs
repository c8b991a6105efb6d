// Part of npm run lint: types are checked for the phone's files only, so what a browser's twin lacks would show first
// when somebody comes upon it there.

import { globSync, readFileSync } from 'node:fs';
import { parseSync } from 'vite';

const exportsOf = (file) =>
  parseSync(file, readFileSync(file, 'utf8'))
    .module.staticExports.flatMap(({ entries }) => entries)
    .filter(({ isType }) => !isType)
    .map(({ exportName }) => exportName.name ?? 'default');

for (const twin of globSync('src/**/*.web.{ts,tsx}')) {
  const file = twin.replace('.web.', '.');
  const known = exportsOf(twin);
  for (const name of exportsOf(file).filter((one) => !known.includes(one))) {
    console.error(`${twin} lacks ${name}, which ${file} exports.`);
    process.exitCode = 1;
  }
}
