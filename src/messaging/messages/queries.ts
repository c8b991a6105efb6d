import { skipToken, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { appClient, call, callPage, idem } from '#/api/client';
import { isId } from '#/api/ids';
import { withDefaults } from '#/api/requests/http';
import { messagesKey, olderKey, readsKey } from '../keys';
import { bySentAt, joins, mergeOlder, olderThan } from './history';
import type { Message, MessagePage, MessageReads, OlderPages } from './types';

export type MessageReply = Omit<Message, 'sessionId' | 'body'> & { lessonId?: string | null; body?: string | null };
type ReadsReply = { recipientCount: number; readCount: number } & Partial<Pick<MessageReads, 'readers' | 'unread'>>;

const MESSAGE_PAGE_SIZE = 50;

const MESSAGES = '/conversations/{conversationId}/messages';

export const toMessage = (reply: MessageReply): Message => ({
  ...reply,
  body: reply.body ?? '',
  sessionId: reply.lessonId ?? null,
  attachments: reply.attachments?.map((file) => withDefaults(file, { fileName: '', contentType: '' })),
});

export async function listMessagePage(conversationId: string, cursor?: string | null): Promise<MessagePage> {
  const { items, nextCursor = null } = await callPage<MessageReply>(
    appClient().GET(MESSAGES, { params: { path: { conversationId }, query: { limit: MESSAGE_PAGE_SIZE, cursor } } }),
  );
  return { items: items.map(toMessage).sort(bySentAt), nextCursor };
}

export type NewMessage = { body: string; sessionId?: string | null; attachmentIds: string[] };

/** Sent again under the same key, a message is stored once. */
export async function sendMessageWithAttachments(
  conversationId: string,
  { body, sessionId, attachmentIds }: NewMessage,
  messageKey?: string,
): Promise<Message> {
  const sent = appClient().POST(MESSAGES, {
    params: { path: { conversationId }, header: idem(messageKey) },
    body: { body, ...(sessionId && { lessonId: sessionId }), ...(attachmentIds.length > 0 && { attachmentIds }) },
  });
  const reply = await call<MessageReply | undefined>(sent);
  // Something else has replied, such as a hotel's login page: nobody knows whether the message was stored.
  if (!isId(reply?.id)) throw new TypeError('The reply names no message.');
  return toMessage(reply);
}

export async function getMessageReads(conversationId: string, messageId: string): Promise<MessageReads> {
  const path = { conversationId, messageId };
  const reply = await call<ReadsReply>(appClient().GET(`${MESSAGES}/{messageId}/reads`, { params: { path } }));
  const { recipientCount: total, readCount: read, readers = [], unread = [] } = reply;
  return { total, read, readers, unread };
}

const POLL_MS = 10_000;
/** The most pages that are read to join new messages to the loaded history. After a longer absence it starts anew. */
const MOST_PAGES = 5;
/** Loaded messages stay in the cache for as long as the person is in the school. */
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
  // The cache drops the page of an aborted fetch, so the history must not change either.
  if (signal.aborted) return page.items;
  const between = read.items.slice(0, read.items.length - page.items.length);
  client.setQueryData<OlderPages>(olderKey(conversationId), (now) => {
    const { items, cursor } = olderThan(read, now, before);
    return { items: [...items, ...between], cursor };
  });
  return page.items;
}

const newestPage = (client: QueryClient, conversationId: string) => ({
  queryKey: messagesKey(conversationId),
  queryFn: ({ signal }: { signal: AbortSignal }) => fetchNewest(client, conversationId, signal),
  ...KEPT,
});

/** For a conversation that is about to open: its messages load while the screen is drawn. */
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

/** Adds a message that the service has just stored. Earlier ones by others may still be missing. */
export const appendMessage = (client: QueryClient, message: Message) =>
  client.setQueryData<Message[]>(messagesKey(message.conversationId), (now) =>
    now?.every(({ id }) => id !== message.id) ? [...now, { ...message, isAhead: true }] : now,
  );

const NONE: Message[] = [];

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

export const useMessageReads = (conversationId: string, messageId: string, enabled: boolean) =>
  useQuery({
    queryKey: readsKey(conversationId, messageId),
    queryFn: () => getMessageReads(conversationId, messageId),
    staleTime: 15_000,
    enabled: enabled && conversationId !== '' && messageId !== '',
  });
