// What the commands share. Plain JavaScript: it runs before anything is installed, on Node 20 too.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = join(dirname(fileURLToPath(import.meta.url)), '..');
process.chdir(root);

/** The browser build finds its service at the address that serves it: see build-config.web.ts. */
const demoService = {
  PELVAN_API: '{origin}',
  PELVAN_ISSUER: '{origin}/id',
  PELVAN_MOBILE_CONFIG: '{origin}/.well-known/pelvan-mobile.json',
};

// The project's own newer Node stands there: the demo school and the tools need it.
const env = {
  ...process.env,
  PATH: `${join(root, 'node_modules/.bin')}:${process.env.PATH}`,
  EXPO_NO_TELEMETRY: '1',
  // Leaves out what nothing imports: an eighth of the Android code, a tenth of what a browser loads first.
  EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1',
  EXPO_UNSTABLE_TREE_SHAKING: '1',
  CI: process.env.CI ?? '1',
};

/** Runs a command to its end; its output is kept and shown only when asked for or when it fails. */
export function run(command, args, { show = false, more = {} } = {}) {
  return new Promise((done) => {
    const child = spawn(command, args, { env: { ...env, ...more }, stdio: ['ignore', 'pipe', 'pipe'] });
    let output = '';
    const take = (chunk) => {
      output += chunk;
      if (show) process.stdout.write(chunk);
    };
    child.stdout.on('data', take);
    child.stderr.on('data', take);
    child.on('error', (error) => done({ ok: false, output: String(error) }));
    child.on('close', (code) => done({ ok: code === 0, output }));
  });
}

export const start = (command, args, options = {}) => spawn(command, args, { env, stdio: 'inherit', ...options });

/** A demo school of its own on a free port. */
export function startSchool(web) {
  const child = spawn('node', ['school/main.ts', '--port', '0', '--web', web, '--controls'], { env });
  return new Promise((done) => {
    child.stderr.pipe(process.stderr);
    child.stdout.on('data', (text) => {
      const origin = /http:\/\/[\d.:]+/.exec(String(text))?.[0];
      if (origin) done({ origin, stop: () => child.kill() });
    });
  });
}

export function fail(message, output = '') {
  console.error(`${output}\n${message}`);
  process.exit(1);
}

function fingerprint(paths) {
  const hash = createHash('sha256');
  const add = (path) => {
    if (!existsSync(path)) return;
    if (statSync(path).isDirectory()) for (const name of readdirSync(path).toSorted()) add(join(path, name));
    else if (!/\.test\.tsx?$/.test(path)) hash.update(path).update(readFileSync(path));
  };
  paths.forEach(add);
  return hash.digest('hex');
}

/** Does the work only when what it depends on has changed since the last time. */
async function whenChanged(stamp, paths, work) {
  const now = fingerprint(paths);
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === now) return;
  await work();
  mkdirSync(dirname(stamp), { recursive: true });
  writeFileSync(stamp, now);
}

export const install = () =>
  whenChanged('node_modules/.installed', ['package-lock.json'], async () => {
    console.log('Installing packages…');
    // `ci` would first empty a folder that something may be using.
    const way = existsSync('node_modules') ? 'install' : 'ci';
    const { ok, output } = await run('npm', [way, '--no-audit', '--no-fund', '--loglevel=error']);
    if (!ok) fail('The packages could not be installed.', output);
  });

const sources = [
  'src',
  'assets',
  'public',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'scripts/kit-imports.cjs',
  'package-lock.json',
];

/** Builds the browser version against the demo school; other route roots make other pages from the same code. */
export const buildWeb = (folder = 'dist', routes = './src/routes') =>
  whenChanged(`${folder}/.built`, [...sources, routes], async () => {
    console.log(`Building the browser version (${folder})…`);
    const { ok, output } = await run('expo', ['export', '--platform', 'web', '--output-dir', folder], {
      more: { ...demoService, PELVAN_ROUTES: routes },
    });
    if (!ok) fail('The browser version could not be built.', output);
  });

const has = (command) => spawnSync('sh', ['-c', `command -v ${command}`], { encoding: 'utf8' }).stdout.trim();

/** The path of a Chromium; installs Debian's where that is possible. */
export async function findChromium() {
  const find = () =>
    process.env.CHROMIUM ||
    ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].map(has).find(Boolean) ||
    ['/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'].find(existsSync);
  if (!find() && has('apt-get')) {
    console.log('Installing Chromium for the browser tests…');
    const sudo = process.getuid?.() === 0 ? '' : 'sudo -n ';
    const get = `${sudo}apt-get install -y --no-install-recommends`;
    await run('sh', ['-c', `${sudo}apt-get update; ${get} chromium-headless-shell || ${get} chromium`]);
  }
  return find() || fail('The browser tests need Chromium or Chrome: install it, or name it in CHROMIUM=/path/to/it.');
}
