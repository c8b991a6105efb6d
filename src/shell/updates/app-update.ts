import { useEffect, useState } from 'react';
import { withTimeLimit } from '#/api/requests/time-limit';
import { useCallActive } from '#/live/call';
import { onForeground } from '#/platform/app-state';
import { appVersion } from '#/platform/build-config';
import { storage } from '#/platform/storage/storage';
import { env } from '#/session/env';
import {
  deferDuringCall,
  parseMobileConfig,
  shouldCheckUpdate,
  updateDecision,
  type MobileConfig,
  type UpdateDecision,
} from './rules';

const TIME_LIMIT_MS = 8000;
const DISMISSED_KEY = 'pelvan.update.dismissedVersion';

/** New code reaches the app only through the store, so the version it was built with is the installed one. */
export const installedAppVersion = appVersion ?? null;

/** What the service says of its app versions; null when it says nothing. Never fails. */
const fetchMobileConfig = (): Promise<MobileConfig | null> =>
  withTimeLimit(TIME_LIMIT_MS, async (signal) => {
    const headers = { Accept: 'application/json' };
    const response = await fetch(env.mobileConfigUrl, { headers, cache: 'no-store', signal });
    return response.ok ? parseMobileConfig(await response.json()) : null;
  }).catch(() => null);

/** Asks at the start, and again when the app comes back after some hours. */
function useMobileConfig(): MobileConfig | null {
  const [config, setConfig] = useState<MobileConfig | null>(null);
  useEffect(() => {
    let lastCheckAt: number | null = null;
    let checking = false;
    const check = async (reason: 'start' | 'foreground') => {
      if (checking || !shouldCheckUpdate(reason, lastCheckAt, Date.now())) return;
      checking = true;
      lastCheckAt = Date.now();
      const found = await fetchMobileConfig();
      checking = false;
      if (found) setConfig(found);
    };
    void check('start');
    return onForeground(() => void check('foreground'));
  }, []);
  return config;
}

export function useAppUpdate(): { decision: UpdateDecision; dismiss: () => void } {
  const config = useMobileConfig();
  const inCall = useCallActive();
  // Undefined until storage has answered: a banner that was closed must not flash at the start.
  const [dismissed, setDismissed] = useState<string | null>();

  useEffect(() => {
    storage.get(DISMISSED_KEY).then(setDismissed, () => setDismissed(null));
  }, []);

  const found = updateDecision(installedAppVersion, config, 'android', dismissed);
  const isEarly = found.kind === 'available' && dismissed === undefined;
  return {
    decision: isEarly ? { kind: 'none' } : deferDuringCall(found, inCall),
    dismiss: () => {
      if (found.kind !== 'available') return;
      setDismissed(found.version);
      storage.set(DISMISSED_KEY, found.version).catch(() => {});
    },
  };
}
