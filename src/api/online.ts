import { onlineManager } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import { apiBaseUrl } from './client';
import { withTimeLimit } from './requests/time-limit';

const TRY_LIMIT_MS = 8000;
/** The least that a try takes: a result in no time looks like a button that does nothing. */
const SEEN_MS = 600;

const subscribe = (listener: () => void) => onlineManager.subscribe(listener);
const isOnline = () => onlineManager.isOnline();

/** Whether requests can get out, as the cache sees it. */
export const useOnline = (): boolean => useSyncExternalStore(subscribe, isOnline);

/**
 * Tries to reach the school, whatever the device says of its connection: behind a hotel's or a school's filter it can
 * be wrong. If that works, all reads that wait go on by themselves.
 */
export async function reconnect(): Promise<boolean> {
  const request = { method: 'HEAD', mode: 'no-cors', cache: 'no-store' } as const;
  const [isReached] = await Promise.all([
    withTimeLimit(TRY_LIMIT_MS, (signal) => fetch(apiBaseUrl(), { ...request, signal })).then(
      () => true,
      () => false,
    ),
    new Promise((resolve) => setTimeout(resolve, SEEN_MS)),
  ]);
  if (isReached) onlineManager.setOnline(true);
  return isReached || isOnline();
}
