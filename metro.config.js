const { readFileSync } = require('node:fs');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// Both are compiled into the code of other files, which the bundler's cache doesn't take into account by itself.
config.cacheVersion = JSON.stringify([
  getConfig(__dirname, { skipSDKVersionRequirement: true }).exp,
  readFileSync(`${__dirname}/src/ui/index.ts`, 'utf8'),
]);

module.exports = config;
