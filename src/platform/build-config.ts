// The values that a build carries: which service it talks to.

import Constants from 'expo-constants';

type BuildConfig = {
  apex?: string;
  apiBaseOverride?: string;
  mobileConfigUrl?: string;
  oidc?: { issuer?: string; clientId?: string };
  /** The service's public web site. */
  site?: string;
  /** A calendar in the web that can subscribe to a link. */
  webCalendar?: string;
  /** An address outside the service that answers 204 wherever there is a connection. */
  connectionCheck?: string;
};

export const buildConfig: BuildConfig = Constants.expoConfig?.extra ?? {};
export const appVersion: string | undefined = Constants.expoConfig?.version;
