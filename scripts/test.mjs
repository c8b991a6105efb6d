// npm test: every check there is, side by side where one does not need the other.
import { readFileSync, rmSync } from 'node:fs';
import { install, prepareBrowserTests, run } from './tools.mjs';

const results = { passed: 0, failed: 0 };
const count = (passed, failed) => {
  results.passed += passed;
  results.failed += failed;
};

async function step(name, command, args, settings, tally = (ok) => count(ok ? 1 : 0, ok ? 0 : 1)) {
  const began = Date.now();
  const { ok, output } = await run(command, args, settings);
  tally(ok);
  console.log(`${ok ? '✓' : '✗'} ${name} (${Math.round((Date.now() - began) / 1000)} s)`);
  if (!ok) console.log(output);
  return ok;
}

const report = (file) => JSON.parse(readFileSync(file, 'utf8'));
const atLeastOne = (ok, failed) => (ok ? failed : Math.max(failed, 1));

await install();
console.log('Running every check (two to four minutes)…');
rmSync('test-results', { recursive: true, force: true });

const types = () => step('types', 'sh', ['-c', 'expo customize tsconfig.json && tsc --noEmit']);
const lint = () => step('lint and format', 'sh', ['-c', 'oxlint --type-aware --deny-warnings && oxfmt --check .']);
const units = () =>
  step(
    'unit tests',
    'vitest',
    ['run', '--reporter=default', '--reporter=json', '--outputFile.json=test-results/unit.json'],
    {},
    (ok) => {
      const { numPassedTests, numFailedTests } = report('test-results/unit.json');
      count(numPassedTests, atLeastOne(ok, numFailedTests));
    },
  );
const browser = async () => {
  const settings = { ...(await prepareBrowserTests()), PLAYWRIGHT_JSON_OUTPUT_FILE: 'test-results/browser.json' };
  return step('browser tests', 'playwright', ['test', '--reporter=line,json'], settings, (ok) => {
    const { expected, flaky, unexpected } = report('test-results/browser.json').stats;
    count(expected + flaky, atLeastOne(ok, unexpected));
  });
};
const android = () =>
  step('Android bytecode', 'expo', ['export', '--platform', 'android', '--output-dir', 'dist-android']);

await Promise.all([types().then(lint), units(), browser()]);
await android();

console.log(`\n${results.passed} passed, ${results.failed} failed`);
process.exit(results.failed > 0 || results.passed === 0 ? 1 : 0);
