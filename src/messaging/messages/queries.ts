import { skipToken, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { messagesKey, olderKey, readsKey } from '../keys';
import { getMessageReads, listMessagePage } from './api';
import { mergeOlder, olderThan } from './history';
import type { Message, OlderPages } from './types';

const POLL_MS = 10_000;
/** What a thread has shown stays for as long as the person is in the school. */
const KEPT = { gcTime: Infinity };

async function fetchNewest(client: QueryClient, conversationId: string, signal: AbortSignal): Promise<Message[]> {
  const page = await listMessagePage(conversationId);
  // A page that the cache will not take must not change the history beside it.
  if (signal.aborted) return page.items;
  const before = client.getQueryData<Message[]>(messagesKey(conversationId)) ?? [];
  client.setQueryData<OlderPages>(olderKey(conversationId), (older) => olderThan(page, older, before));
  return page.items;
}

/** The newest page of a conversation, read again and again while somebody looks at it. */
export function useMessages(conversationId: string, isWatched = true) {
  const client = useQueryClient();
  return useQuery({
    queryKey: messagesKey(conversationId),
    queryFn: ({ signal }) => fetchNewest(client, conversationId, signal),
    refetchInterval: isWatched && POLL_MS,
    enabled: conversationId !== '',
    ...KEPT,
  });
}

/** What was read before the newest page, and the way further back. */
export function useOlderMessages(conversationId: string) {
  const client = useQueryClient();
  const key = olderKey(conversationId);
  const { items = [], cursor = null } = useQuery<OlderPages>({ queryKey: key, queryFn: skipToken, ...KEPT }).data ?? {};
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
