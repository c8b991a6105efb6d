// The values that a build carries: which service it talks to.
import Constants from 'expo-constants';

export type BuildConfig = {
  apex?: string;
  apiBaseOverride?: string;
  mobileConfigUrl?: string;
  oidc?: { issuer?: string; clientId?: string };
};

export const buildConfig: BuildConfig = Constants.expoConfig?.extra ?? {};
export const appVersion: string | undefined = Constants.expoConfig?.version;
