// What the commands share. Plain JavaScript: it runs before anything is installed, on Node 20 too.

import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:net';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = join(dirname(fileURLToPath(import.meta.url)), '..');
process.chdir(root);

// Linux gets a newer Node with the packages: the demo school and the tools need it.
const env = {
  ...process.env,
  PATH: `${join(root, 'node_modules/.bin')}:${process.env.PATH}`,
  EXPO_NO_TELEMETRY: '1',
};

const running = new Set();
process.on('exit', () => running.forEach((child) => child.kill()));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));

/** Starts a command that ends with this one at the latest. */
export function start(command, args, more = {}, stdio = 'inherit') {
  const child = spawn(command, args, { env: { ...env, ...more }, stdio });
  running.add(child);
  child.on('close', () => running.delete(child));
  return child;
}

/** Runs a command to its end and gives what it printed. */
export function run(command, args, more) {
  return new Promise((done) => {
    const child = start(command, args, more, ['ignore', 'pipe', 'pipe']);
    let output = '';
    const take = (text) => (output += text);
    child.stdout.on('data', take);
    child.stderr.on('data', take);
    child.on('error', (error) => done({ ok: false, output: String(error) }));
    child.on('close', (code) => done({ ok: code === 0, output }));
  });
}

export function fail(message, output = '') {
  console.error(`${output}\n${message}`);
  process.exit(1);
}

/** The port, if it is free, else another. */
export const freePort = (wanted) =>
  new Promise((done) => {
    const server = createServer();
    server.on('error', () => server.listen(0));
    server.on('listening', () => {
      const { port } = server.address();
      server.close(() => done(port));
    });
    server.listen(wanted);
  });

/** A demo school for one command, with its switches for tests. */
export function startSchool(web) {
  const options = ['--port', '0', '--web', web, '--controls'];
  const child = start('node', ['school/main.ts', ...options], {}, ['ignore', 'pipe', 'inherit']);
  return new Promise((done) => {
    child.stdout.on('data', (text) => {
      const origin = /http:\/\/[\d.:]+/.exec(String(text))?.[0];
      if (origin) done({ origin, stop: () => child.kill() });
    });
  });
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
    console.log('Installing packages (about a minute)…');
    // `ci` would first empty a folder that something may be using. Unsaved, `install` leaves the lock file alone.
    const way = existsSync('node_modules') ? 'install' : 'ci';
    const { ok, output } = await run('npm', [way, '--no-save', '--no-audit', '--no-fund', '--loglevel=error']);
    if (!ok) fail('The packages could not be installed.', output);
    const { output: version } = await run('node', ['--version']);
    const [major, minor] = version.slice(1).split('.').map(Number);
    if (major < 22 || (major === 22 && minor < 18)) fail(`This machine needs Node 22.18 or newer, not ${version}`);
  });

/** The browser build finds its service at the address that serves it: see build-config.web.ts. */
const demoService = {
  PELVAN_API: '{origin}',
  PELVAN_ISSUER: '{origin}/id',
  PELVAN_MOBILE_CONFIG: '{origin}/.well-known/pelvan-mobile.json',
};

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
    console.log(`Building the browser version (${folder}, half a minute at most)…`);
    const { ok, output } = await run('expo', ['export', '--platform', 'web', '--output-dir', folder], {
      ...demoService,
      PELVAN_ROUTES: routes,
    });
    if (!ok) fail('The browser version could not be built.', output);
  });

/** Builds the Android app's JavaScript as text, which runs here too. Its service is not in it. */
export const buildPhone = (folder = 'dist-phone', routes = './src/routes') =>
  whenChanged(`${folder}/.built`, [...sources, routes], async () => {
    console.log(`Building the Android app (${folder}, a minute at most)…`);
    const options = ['--no-bytecode', '--no-minify', '--source-maps', '--output-dir', folder];
    const { ok, output } = await run('expo', ['export', '--platform', 'android', ...options], {
      PELVAN_ROUTES: routes,
    });
    if (!ok) fail('The Android app could not be built.', output);
  });

const COMPILERS = { linux: 'linux64-bin/hermesc', darwin: 'osx-bin/hermesc', win32: 'win64-bin/hermesc.exe' };

/** Has the compiler of the phone's engine take that build. */
export function compilePhone() {
  const scripts = 'dist-phone/_expo/static/js/android';
  const files = readdirSync(scripts).filter((name) => name.endsWith('.js'));
  const compiler = join('node_modules/hermes-compiler/hermesc', COMPILERS[process.platform]);
  return run(compiler, ['-w', '-O0', '-emit-binary', '-out', 'dist-phone/app.hbc', join(scripts, files[0])]);
}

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

/** Makes ready what the browser tests need; gives the settings to run them with. */
export async function prepareBrowserTests() {
  const [CHROMIUM] = await Promise.all([findChromium(), buildWeb()]);
  return { CHROMIUM };
}
