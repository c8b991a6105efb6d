// Whether this version of the app may still run, and whether a newer one is worth a word.

import { isRecord } from '#/api/problems';

export type MobileConfig = {
  minVersion: string;
  latestVersion: string;
  ios: { storeUrl: string | null };
  android: { storeUrl: string | null };
  message: string | null;
};
type Platform = 'android' | 'ios';

type Requirement = { minVersion: string; storeUrl: string | null; message: string | null };
export type UpdateDecision =
  | { kind: 'none' }
  | { kind: 'available'; version: string; storeUrl: string | null }
  | ({ kind: 'required' } & Requirement)
  /** Required, but not before the running call has ended. */
  | ({ kind: 'deferred' } & Requirement);

export const UPDATE_CHECK_INTERVAL_MS = 6 * 60 * 60_000;
export const FALLBACK_STORE_URL: Record<Platform, string | null> = {
  android: 'https://play.google.com/store/apps/details?id=app.pelvan',
  ios: null,
};
const STORE_LINK = /^(?:https?|market|itms-apps):\/\//i;

/** The numbers of "1.4.2", also when written "v1.4.2-beta"; null for anything that is no version. */
function parseVersion(value: unknown): number[] | null {
  if (typeof value !== 'string') return null;
  const numbers = value
    .trim()
    .replace(/^v/i, '')
    .replace(/[-+].*$/s, '');
  return /^\d+(?:\.\d+)*$/.test(numbers) ? numbers.split('.').map(Number) : null;
}

/** Missing places count as 0, so 1.2 equals 1.2.0. Null when one of the two is no version. */
export function compareVersions(one: unknown, other: unknown): -1 | 0 | 1 | null {
  const a = parseVersion(one);
  const b = parseVersion(other);
  if (!a || !b) return null;
  for (let place = 0; place < Math.max(a.length, b.length); place++) {
    const difference = (a[place] ?? 0) - (b[place] ?? 0);
    if (difference !== 0) return difference < 0 ? -1 : 1;
  }
  return 0;
}

const versionOf = (value: unknown) => (parseVersion(value) ? (value as string).trim() : null);
const storeOf = (value: unknown) => {
  const link = isRecord(value) ? value.storeUrl : null;
  return { storeUrl: typeof link === 'string' && STORE_LINK.test(link) ? link : null };
};

export function parseMobileConfig(body: unknown): MobileConfig | null {
  if (!isRecord(body)) return null;
  const min = versionOf(body.minVersion);
  const latest = versionOf(body.latestVersion);
  if (!min && !latest) return null;
  const minVersion = min ?? '0';
  return {
    minVersion,
    latestVersion: latest && compareVersions(latest, minVersion) !== -1 ? latest : minVersion,
    ios: storeOf(body.ios),
    android: storeOf(body.android),
    message: (typeof body.message === 'string' && body.message.trim()) || null,
  };
}

export function updateDecision(
  installed: string | null,
  config: MobileConfig | null,
  platform: Platform,
  dismissed?: string | null,
): UpdateDecision {
  if (!config || !parseVersion(installed)) return { kind: 'none' };
  const { minVersion, latestVersion, message } = config;
  const storeUrl = config[platform].storeUrl ?? FALLBACK_STORE_URL[platform];
  if (compareVersions(installed, minVersion) === -1) return { kind: 'required', minVersion, storeUrl, message };
  const isSeen = (version: unknown) => (compareVersions(version, latestVersion) ?? -1) >= 0;
  return isSeen(installed) || isSeen(dismissed)
    ? { kind: 'none' }
    : { kind: 'available', version: latestVersion, storeUrl };
}

export const deferDuringCall = (decision: UpdateDecision, inCall: boolean): UpdateDecision =>
  decision.kind === 'required' && inCall ? { ...decision, kind: 'deferred' } : decision;

export const shouldCheckUpdate = (reason: 'start' | 'foreground', lastCheckAt: number | null, now: number) =>
  reason === 'start' || lastCheckAt === null || now - lastCheckAt >= UPDATE_CHECK_INTERVAL_MS;
