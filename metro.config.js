const { readdirSync, readFileSync } = require('node:fs');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The app's settings, the kit's index and what reads it are compiled into other files, which the bundler's cache doesn't
// take into account by itself. What stands in the file of its own name, such as Button, is found without the index; and
// where the project lies changes nothing, so all checkouts on a machine share the cache.
const { _internal, ...app } = getConfig(__dirname, { skipSDKVersionRequirement: true }).exp;
const index = readFileSync(`${__dirname}/src/ui/index.ts`, 'utf8');
const imports = readFileSync(`${__dirname}/scripts/kit-imports.cjs`, 'utf8');
config.cacheVersion = JSON.stringify([app, imports, index.replace(/^export \{ (\w+)[^}]*\} from '\.\/\1';\n/gm, '')]);

// A file is read once something of it is used, not with the first one that names it: the start needs less than half of
// them. What must run at a fixed time is imported for that alone (`import './it'`), which still happens at once. The tabs'
// heaviest screens are read whole, since that happens before anybody presses: see src/platform/tab-code.ts.
const readWhole = [
  'staff/calendar',
  'staff/home',
  'staff/lesson-sheet',
  'student/detail',
  'student/home',
  'student/lessons',
].flatMap((folder) => {
  const path = `${__dirname}/src/${folder}`;
  return readdirSync(path, { encoding: 'utf8', recursive: true }).map((name) => [`${path}/${name}`, true]);
});
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: { blockList: Object.fromEntries(readWhole) } },
});

// Pages of their own, such as the kit's, and the blank one that start-up times are compared with, do without the app's.
const { PELVAN_ROUTES: routes = './src/routes' } = process.env;
if (routes !== './src/routes')
  config.resolver.resolveRequest = (context, name, platform) =>
    name === './src/shell/first-code' ? { type: 'empty' } : context.resolveRequest(context, name, platform);

module.exports = config;
