import Constants from 'expo-constants';

// One browser build serves every local port: "{origin}" stands for the address that the page came from.
const extra = JSON.stringify(Constants.expoConfig?.extra ?? {});

export const buildConfig: typeof import('./build-config').buildConfig = JSON.parse(
  extra.replaceAll('{origin}', () => globalThis.location?.origin ?? ''),
);
export const appVersion: typeof import('./build-config').appVersion = Constants.expoConfig?.version;
