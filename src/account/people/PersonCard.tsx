import type { UseQueryResult } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { hasFailed, isWaiting } from '#/api/read';
import { ErrorState, Section, Skeleton, Text } from '#/ui';

type Props<Item> = {
  title: string;
  query: UseQueryResult<Item[]>;
  emptyText: string;
  renderRow: (item: Item, isLast: boolean) => ReactNode;
};

/** One list on a person's page. */
export function PersonCard<Item>({ title, query, emptyText, renderRow }: Props<Item>) {
  const items = query.data;
  return (
    <Section title={title} rows={Boolean(items?.length)}>
      {isWaiting(query) && <Skeleton rows={2} />}
      {hasFailed(query) && <ErrorState compact onRetry={() => void query.refetch()} />}
      {items?.length === 0 && <Text tone="muted">{emptyText}</Text>}
      {items?.map((item, index) => renderRow(item, index === items.length - 1))}
    </Section>
  );
}
