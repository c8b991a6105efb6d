import { withTimeLimit } from '#/api/requests/time-limit';
import { env } from '#/session/env';
import { parseMobileConfig, type MobileConfig } from './rules';

const TIME_LIMIT_MS = 8000;

/** What the service says of its app versions; null when it says nothing. Never fails. */
export const fetchMobileConfig = (): Promise<MobileConfig | null> =>
  withTimeLimit(TIME_LIMIT_MS, async (signal) => {
    const headers = { Accept: 'application/json' };
    const response = await fetch(env.mobileConfigUrl, { headers, cache: 'no-store', signal });
    return response.ok ? parseMobileConfig(await response.json()) : null;
  }).catch(() => null);
