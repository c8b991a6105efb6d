import { env } from '../../session/env';
import { parseMobileConfig, type MobileConfig } from './rules';

const TIME_LIMIT_MS = 8000;

/** What the service says of its app versions; null when it says nothing. Never fails. */
export async function fetchMobileConfig(): Promise<MobileConfig | null> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TIME_LIMIT_MS);
  try {
    const headers = { Accept: 'application/json' };
    const response = await fetch(env.mobileConfigUrl, { headers, cache: 'no-store', signal: limit.signal });
    return response.ok ? parseMobileConfig(await response.json()) : null;
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
  }
}
