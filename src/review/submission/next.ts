import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { waitAtMost } from '#/api/requests/time-limit';
import { queueKey } from '../queues/queries';
import type { QueuePage, ReviewQueueItem } from '../queues/types';

/** How long a teacher waits for fresh lists before the next work opens. */
const REFRESH_MS = 3000;

type Pages = InfiniteData<QueuePage<ReviewQueueItem>>;

/** The one after the current, or before it at the end of the list. */
export function followUp(ids: readonly string[], current: string): string | null {
  const place = ids.indexOf(current);
  return (place < 0 ? ids[0] : (ids[place + 1] ?? ids[place - 1])) ?? null;
}

/** Those that wait in the list that was read last: the one that the teacher came from. */
function waitingList(client: QueryClient) {
  const [list] = client
    .getQueryCache()
    .findAll({ queryKey: queueKey('SUBMITTED') })
    .filter(({ state }) => state.data)
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  return () => (list?.state.data as Pages | undefined)?.pages.flatMap(({ items }) => items.map(({ id }) => id)) ?? [];
}

/**
 * To be called before a work is graded, since a live event may refresh the list before the reply comes. What it gives
 * reads all lists again once the grade is stored, and finds the next work in the order that the teacher saw, without
 * those that a colleague has graded meanwhile. A refresh that fails or takes long changes nothing.
 */
export function nextAfter(client: QueryClient, current: string): () => Promise<string | null> {
  const waiting = waitingList(client);
  const before = waiting();
  return async () => {
    await waitAtMost(REFRESH_MS, client.invalidateQueries({ queryKey: [ROOT.review] }));
    const left = new Set(waiting());
    return followUp(
      before.filter((id) => id === current || left.has(id)),
      current,
    );
  };
}
