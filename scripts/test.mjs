// npm test: every check there is, side by side where one does not need the other.

import { readFileSync, rmSync } from 'node:fs';
import { buildPhone, compilePhone, install, prepareBrowserTests, run } from './tools.mjs';

const results = { passed: 0, failed: 0 };
const count = (passed, failed) => {
  results.passed += passed;
  results.failed += failed;
};

async function step(name, work, tally = (ok) => count(ok ? 1 : 0, ok ? 0 : 1)) {
  const began = Date.now();
  const { ok, output } = await work;
  tally(ok);
  console.log(`${ok ? '✓' : '✗'} ${name} (${Math.round((Date.now() - began) / 1000)} s)`);
  if (!ok) console.log(output);
  return ok;
}

const report = (file) => JSON.parse(readFileSync(file, 'utf8'));
const atLeastOne = (ok, failed) => (ok ? failed : Math.max(failed, 1));

await install();
console.log('Running every check (six to ten minutes)…');
rmSync('test-results', { recursive: true, force: true });

const types = () => step('types', run('npm', ['run', 'types']));
const lint = () => step('lint and format', run('npm', ['run', 'lint']));
const units = () =>
  step(
    'unit tests',
    run('vitest', ['run', '--reporter=default', '--reporter=json', '--outputFile.json=test-results/unit.json']),
    (ok) => {
      const { numPassedTests, numFailedTests } = report('test-results/unit.json');
      count(numPassedTests, atLeastOne(ok, numFailedTests));
    },
  );
const people = (name, options, more) => {
  const file = `test-results/${name.replace(' ', '-')}.json`;
  const settings = { ...more, PLAYWRIGHT_JSON_OUTPUT_FILE: file };
  return step(name, run('playwright', ['test', '--reporter=line,json', ...options], settings), (ok) => {
    const { expected, flaky, unexpected } = report(file).stats;
    count(expected + flaky, atLeastOne(ok, unexpected));
  });
};
const browser = async () => people('browser tests', [], await prepareBrowserTests());
const android = async () => {
  await buildPhone();
  await Promise.all([
    step('Android bytecode', compilePhone()),
    people('Android app', ['--config', 'test/android-host']),
  ]);
};

await Promise.all([types().then(lint), units(), browser()]);
await android();

console.log(`\n${results.passed} passed, ${results.failed} failed`);
process.exit(results.failed > 0 || results.passed === 0 ? 1 : 0);
