import type { ReactElement } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { useCourses } from '#/session/people/directory';
import { EmptyState, ErrorState, PagedList, Skeleton } from '#/ui';
import { useFirstLoad } from '#/ui/first-load';
import type { Queue } from './queries';

type Props<Item> = { queue: Queue<Item>; empty: string; render: (item: Item) => ReactElement };

export function QueueList<Item extends { id: string }>({ queue, empty, render }: Props<Item>) {
  // The name of its course may take a row another line.
  const waitsForNames = useFirstLoad(useCourses().isLoading);
  if (isWaiting(queue) || waitsForNames) return <Skeleton rows={5} />;
  if (hasFailed(queue)) {
    return <ErrorState message="Nie udało się pobrać listy." onRetry={() => void queue.refetch()} />;
  }
  return (
    <PagedList
      pages={queue}
      data={queue.items}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => render(item)}
      ListEmptyComponent={<EmptyState title={empty} />}
    />
  );
}
