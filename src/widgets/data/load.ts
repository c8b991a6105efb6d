// One loader for all who draw widgets: the app, and the tasks that Android starts without it.

import { waitAtMost } from '#/api/requests/time-limit';
import { currentStay, inStay } from '#/api/stay';
import { followTimeZone } from '#/platform/time-zone';
import { loadSelectedTenant } from '#/session/tenant';
import { getValidStoredTokens } from '#/session/tokens/tokens';
import { fetchWidgetData } from './fetch';
import { removeStoredData, storeData, storedData } from './stored';
import type { WidgetData, WidgetSnapshot } from './types';

const REUSE_MS = 60_000;
/** Android ends a task after 30 s, drawn or not. */
const PATIENCE_MS = 20_000;

const NO_CONNECTION = 'Brak połączenia. Otwórz aplikację, aby odświeżyć.';
const NO_PLAN = 'Nie udało się pobrać planu. Otwórz aplikację.';

/** Nobody waits for the plan of a person who has left. It must not be stored, nor the next person's removed. */
const GONE: WidgetSnapshot = { kind: 'signedOut' };

type LoadOptions = { force?: boolean };

/** What was loaded last, good for as long as its stay. */
let copy: { data: WidgetData; at: number; stay: AbortSignal } | null = null;
let running: Promise<WidgetSnapshot> | null = null;

async function nothingFor(kind: 'signedOut' | 'expired'): Promise<WidgetSnapshot> {
  copy = null;
  await removeStoredData();
  return { kind };
}

const earlier = (data: WidgetData | null, message: string): WidgetSnapshot =>
  data ? { kind: 'data', data, offline: true } : { kind: 'error', message };

async function loadIn(stay: AbortSignal, signal: AbortSignal, force: boolean): Promise<WidgetSnapshot> {
  const school = await loadSelectedTenant();
  if (!school) return nothingFor('signedOut');
  const isRecent = copy?.stay === stay && copy.data.tenantTid === school.tid && Date.now() - copy.at < REUSE_MS;
  if (copy && isRecent && !force) return { kind: 'data', data: copy.data, offline: false };

  const tokens = await getValidStoredTokens();
  if (signal.aborted) return GONE;
  if (tokens === 'none') return nothingFor('signedOut');
  if (tokens === 'expired') return nothingFor('expired');
  const stored = await storedData(school.tid);
  if (tokens === 'offline') return earlier(stored, NO_CONNECTION);

  const { accessToken } = tokens;
  const data = await fetchWidgetData({ accessToken, school, signal }, stored).catch(() => null);
  if (!data) return earlier(stored, NO_PLAN);
  if (signal.aborted) return GONE;
  copy = { data, at: Date.now(), stay };
  await storeData(data);
  return { kind: 'data', data, offline: false };
}

async function load(force: boolean): Promise<WidgetSnapshot> {
  const stay = currentStay();
  if (stay.aborted) return nothingFor('signedOut');
  try {
    return await inStay(stay, (signal) => loadIn(stay, signal, force));
  } catch {
    // The person or the school has changed meanwhile: what counts is who is there now.
    return stay.aborted ? load(true) : { kind: 'error', message: NO_PLAN };
  }
}

async function loadInTurn({ force = false }: LoadOptions): Promise<WidgetSnapshot> {
  if (running && !force) return running;
  const own = running ? running.then(() => load(true)) : load(force);
  running = own;
  try {
    return await own;
  } finally {
    if (running === own) running = null;
  }
}

/** Never fails, and never takes long: what can't be had in time is what was stored earlier. */
export async function loadWidgetSnapshot(options: LoadOptions = {}): Promise<WidgetSnapshot> {
  // Widgets are drawn while the app is out of sight, too.
  followTimeZone();
  const snapshot = await waitAtMost(PATIENCE_MS, loadInTurn(options));
  if (snapshot) return snapshot;
  const school = await loadSelectedTenant();
  return earlier(school && (await storedData(school.tid)), NO_PLAN);
}
