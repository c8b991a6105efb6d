// Tells writers of messages that won't go out by themselves, wherever they are in the app by then.

import { focusManager, type QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { currentStay } from '#/api/stay';
import { showNotice, tellNotice } from '#/ui/notices';
import { getConversation } from '../conversations/queries';
import { conversationTitle } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { DraftsStore } from '../drafts/store';
import { detailKey, listKey } from '../keys';
import { awaitsServer, type OutgoingMessage } from './outgoing';

const watched = new Set<{ conversationId: string }>();

/** Whether this conversation is on screen. */
const isWatched = (conversationId: string) => [...watched].some((one) => one.conversationId === conversationId);

export function useWatched(conversationId: string, isOpen: boolean) {
  useEffect(() => {
    if (!isOpen) return;
    const one = { conversationId };
    watched.add(one);
    return () => void watched.delete(one);
  }, [conversationId, isOpen]);
}

/** Calls `tell` with the messages that have just been refused, all of one moment together. */
export function onRefused(store: DraftsStore, tell: (items: readonly OutgoingMessage[]) => void) {
  let known = new Set<string>();
  let fresh: OutgoingMessage[] = [];
  store.subscribe(() => {
    const refused = store.allOutbox().filter((item) => item.status === 'failed' && !awaitsServer(item));
    const more = refused.filter(({ tempId }) => !known.has(tempId));
    known = new Set(refused.map(({ tempId }) => tempId));
    if (more.length > 0 && fresh.length === 0)
      queueMicrotask(() => {
        tell(fresh);
        fresh = [];
      });
    fresh.push(...more);
  });
}

const NOT_SENT = { title: 'Nie wysłano wiadomości', tone: 'error' } as const;

const foreground = () =>
  new Promise<void>((resolve) => {
    if (focusManager.isFocused()) return resolve();
    const stop = focusManager.subscribe((isFocused) => {
      if (!isFocused) return;
      stop();
      resolve();
    });
  });

async function titleOf(client: QueryClient, id: string, myId: string | undefined): Promise<string> {
  const conversation =
    client.getQueryData<Conversation[]>(listKey)?.find((one) => one.id === id) ??
    (await client.fetchQuery<Conversation>({
      queryKey: detailKey(id),
      queryFn: () => getConversation(id),
      staleTime: Infinity,
    }));
  return conversationTitle(conversation, myId, () => undefined);
}

/** Tells a person of their messages that were refused, or have waited for too long. */
export async function tellRefused(
  client: QueryClient,
  items: readonly OutgoingMessage[],
  myId: string | undefined,
): Promise<void> {
  const stay = currentStay();
  await foreground();
  const here = items.find(({ conversationId }) => isWatched(conversationId));
  const elsewhere = items.filter(({ conversationId }) => !isWatched(conversationId));
  const ids = [...new Set(elsewhere.map(({ conversationId }) => conversationId))];
  const titles = await Promise.all(ids.map((id) => titleOf(client, id, myId).catch(() => '')));
  if (stay.aborted) return;
  if (here) tellNotice({ ...NOT_SENT, body: here.failure?.message });
  if (ids.length > 0) showNotice({ ...NOT_SENT, body: titles.filter(Boolean).join(', ') });
}
