const { readFileSync } = require('node:fs');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The app's settings and the kit's index are compiled into other files, which the bundler's cache doesn't take into
// account by itself. What stands in the file of its own name, such as Button, is found without the index; and where the
// project lies changes nothing, so all checkouts on a machine share the cache.
const { _internal, ...app } = getConfig(__dirname, { skipSDKVersionRequirement: true }).exp;
const index = readFileSync(`${__dirname}/src/ui/index.ts`, 'utf8');
config.cacheVersion = JSON.stringify([app, index.replace(/^export \{ (\w+)[^}]*\} from '\.\/\1';\n/gm, '')]);

// Pages of their own, such as the kit's, and the blank one that start-up times are compared with, do without the app's.
const { PELVAN_ROUTES: routes = './src/routes' } = process.env;
if (routes !== './src/routes')
  config.resolver.resolveRequest = (context, name, platform) =>
    name === './src/shell/first-code' ? { type: 'empty' } : context.resolveRequest(context, name, platform);

module.exports = config;
