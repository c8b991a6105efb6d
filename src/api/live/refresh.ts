import type { QueryClient } from '@tanstack/react-query';
import type { RootKey } from './events';

const BURST_MS = 300;

/**
 * Refreshes what an event concerns, at once. Events come in bursts, above all those that were missed without a
 * connection: each would call off the reads that the one before has begun. All that follow within the window share one
 * more refresh at its end.
 */
export function createRefresher(cache: QueryClient) {
  /** Whether something has come since the last refresh. */
  const windows = new Map<RootKey[0], boolean>();

  const refresh = (root: RootKey[0]) => {
    void cache.invalidateQueries({ queryKey: [root] });
    windows.set(root, false);
    setTimeout(() => {
      const isStale = windows.get(root);
      windows.delete(root);
      if (isStale) refresh(root);
    }, BURST_MS);
  };

  return (keys: readonly RootKey[]) => {
    for (const [root] of keys) {
      if (windows.has(root)) windows.set(root, true);
      else refresh(root);
    }
  };
}
