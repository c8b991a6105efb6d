import { useEffect, useState } from 'react';

/** After so long, a connection has stalled: what is there already is worth more than that it stands still. */
const LONGEST_MS = 8000;

/**
 * Whether something on a screen is still loading for the first time. What stands below it waits until then, or it would
 * be pushed away from under the finger. What has shown once stays, whatever is read later. `of` names what is shown,
 * where that can change.
 */
export function useFirstLoad(isLoading: boolean, of = ''): boolean {
  const [loaded, setLoaded] = useState<string | null>(null);
  if (!isLoading && loaded !== of) setLoaded(of);
  return isLoading && loaded !== of;
}

/** The same for what can show without the rest: it doesn't wait for a single stalled reply. */
export function useShortWait(isLoading: boolean): boolean {
  const isFirstLoad = useFirstLoad(isLoading);
  const [isStalled, setStalled] = useState(false);
  useEffect(() => {
    if (!isFirstLoad) return;
    const timer = setTimeout(() => setStalled(true), LONGEST_MS);
    return () => clearTimeout(timer);
  }, [isFirstLoad]);
  return isFirstLoad && !isStalled;
}
