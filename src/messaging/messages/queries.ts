import { skipToken, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { messagesKey, olderKey, readsKey } from '../keys';
import { getMessageReads, listMessagePage } from './api';
import { joins, mergeOlder, olderThan } from './history';
import type { Message, MessagePage, OlderPages } from './types';

const POLL_MS = 10_000;
/** After a longer absence, even a thread that was read back starts anew. */
const MOST_PAGES = 5;
/** What a thread has shown stays for as long as the person is in the school. */
const KEPT = { gcTime: Infinity };

async function fetchNewest(client: QueryClient, conversationId: string, signal: AbortSignal): Promise<Message[]> {
  const page = await listMessagePage(conversationId);
  const before = client.getQueryData<Message[]>(messagesKey(conversationId)) ?? [];
  const held = client.getQueryData<OlderPages>(olderKey(conversationId));
  let read: MessagePage = page;
  // Whoever reads back keeps their place, though more messages have come than a page holds.
  for (let pages = 1; pages < MOST_PAGES && held?.items.length && !joins(read, held, before); pages++) {
    if (signal.aborted || !read.nextCursor) break;
    const next = await listMessagePage(conversationId, read.nextCursor);
    read = { items: [...next.items, ...read.items], nextCursor: next.nextCursor };
  }
  // A page that the cache will not take must not change the history beside it.
  if (signal.aborted) return page.items;
  const between = read.items.slice(0, read.items.length - page.items.length);
  client.setQueryData<OlderPages>(olderKey(conversationId), (now) => {
    const { items, cursor } = olderThan(read, now, before);
    return { items: [...items, ...between], cursor };
  });
  return page.items;
}

const NONE: Message[] = [];

const newestPage = (client: QueryClient, conversationId: string) => ({
  queryKey: messagesKey(conversationId),
  queryFn: ({ signal }: { signal: AbortSignal }) => fetchNewest(client, conversationId, signal),
  ...KEPT,
});

/** For a conversation that is about to open: its messages come while its screen is drawn. */
export const fetchAhead = (client: QueryClient, conversationId: string) =>
  void client.prefetchQuery({ ...newestPage(client, conversationId), staleTime: 0 });

/** The newest page of a conversation, read again and again while somebody looks at it. */
export function useMessages(conversationId: string, isWatched = true) {
  const client = useQueryClient();
  return useQuery({
    ...newestPage(client, conversationId),
    refetchInterval: isWatched && POLL_MS,
    enabled: conversationId !== '',
  });
}

/** What was read before the newest page, and the way further back. */
export function useOlderMessages(conversationId: string) {
  const client = useQueryClient();
  const key = olderKey(conversationId);
  const { items = NONE, cursor = null } =
    useQuery<OlderPages>({ queryKey: key, queryFn: skipToken, ...KEPT }).data ?? {};
  const running = useRef(false);
  const [loading, setLoading] = useState(false);
  const [failed, setFailed] = useState(false);

  const loadOlder = async () => {
    if (!conversationId || cursor === null || running.current) return;
    running.current = true;
    setLoading(true);
    setFailed(false);
    try {
      const page = await listMessagePage(conversationId, cursor);
      // Another cursor means that the history was started anew meanwhile, and this page belongs to the old one.
      client.setQueryData<OlderPages>(key, (held) => (held?.cursor === cursor ? mergeOlder(held, page) : held));
    } catch {
      setFailed(true);
    } finally {
      running.current = false;
      setLoading(false);
    }
  };

  return { items, hasMore: cursor !== null, loading, failed, loadOlder };
}

export const useMessageReads = (conversationId: string, messageId: string) =>
  useQuery({
    queryKey: readsKey(conversationId, messageId),
    queryFn: () => getMessageReads(conversationId, messageId),
    staleTime: 15_000,
    enabled: conversationId !== '' && messageId !== '',
  });
