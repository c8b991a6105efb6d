// Which service this build talks to, read once at the start.

import { buildConfig } from '#/platform/build-config';

const { apex, apiBaseOverride, mobileConfigUrl, oidc, site, webCalendar, connectionCheck } = buildConfig;

function required(path: string, value: string | null | undefined): string {
  if (value === undefined || value === null) throw new Error(`Brak konfiguracji ${path} w app.config.ts -> extra`);
  return value;
}

const service = required('apex', apex);

export const env = {
  apex: service,
  apiBaseOverride,
  mobileConfigUrl: mobileConfigUrl ?? `https://${service}/.well-known/pelvan-mobile.json`,
  oidc: { issuer: required('oidc.issuer', oidc?.issuer), clientId: required('oidc.clientId', oidc?.clientId) },
  site: site ?? `https://${service}`,
  webCalendar: webCalendar ?? 'https://calendar.google.com',
  connectionCheck: connectionCheck ?? 'https://connectivitycheck.gstatic.com/generate_204',
};

/** One host serves every school; which one is meant stands in a header. */
export const apiBaseUrlFor = () => env.apiBaseOverride || `https://api.${env.apex}`;

export const realtimeUrl = (apiBaseUrl: string) => `${apiBaseUrl.replace(/^http/, 'ws').replace(/\/$/, '')}/ws`;
