import { useEffect, useState } from 'react';

/** After so long, a connection has stalled: what is there already is worth more than that it stands still. */
const LONGEST_MS = 8000;

/**
 * Whether what stands above is still loading for the first time. What stands below waits for that, or it would be pushed
 * away from under the finger; but not for a stalled reply, and what has shown once stays, whatever is read later. `of`
 * names what is shown, where that can change.
 */
export function useFirstLoad(isLoading: boolean, of = ''): boolean {
  const [shown, setShown] = useState<string | null>(null);
  if (!isLoading && shown !== of) setShown(of);
  const isFirstLoad = isLoading && shown !== of;
  useEffect(() => {
    if (!isFirstLoad) return;
    const timer = setTimeout(() => setShown(of), LONGEST_MS);
    return () => clearTimeout(timer);
  }, [isFirstLoad, of]);
  return isFirstLoad;
}
