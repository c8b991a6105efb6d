import { useState } from 'react';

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
