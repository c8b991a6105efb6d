// Tells writers of messages that won't go out by themselves, wherever they are in the app by then.

import { focusManager, type QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { currentStay } from '#/api/stay';
import { confirm } from '#/platform/dialogs';
import { showNotice, tellNotice } from '#/ui/notices';
import { getConversation, isGone } from '../conversations/queries';
import { conversationTitle } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import type { DraftsStore } from '../drafts/store';
import { detailKey } from '../keys';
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

/** Calls `tell` with the messages that have been refused: all together, once nothing is on its way any more. */
export function onRefused(store: DraftsStore, tell: (items: readonly OutgoingMessage[]) => void) {
  let told: readonly string[] = [];
  const look = () => {
    const items = store.allOutbox().filter(({ serverId }) => !serverId);
    const refused = items.filter((item) => item.status === 'failed' && !awaitsServer(item));
    const fresh = refused.filter(({ tempId }) => !told.includes(tempId));
    const isAtRest = items.every(({ status }) => status === 'failed');
    // What is sent again is told again.
    told = refused.flatMap(({ tempId }) => (isAtRest || told.includes(tempId) ? tempId : []));
    if (isAtRest && fresh.length > 0) tell(fresh);
  };
  // What the last run has left comes one conversation after the other.
  store.subscribe(() => queueMicrotask(look));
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

/** Null for a conversation that this person can't read any more. */
async function titleOf(client: QueryClient, id: string, myId: string | undefined) {
  const read = { queryKey: detailKey(id), queryFn: () => getConversation(id), staleTime: 0 };
  const conversation = await client
    .fetchQuery(read)
    .catch((failure: unknown) => (isGone(failure) ? null : client.getQueryData<Conversation>(read.queryKey)));
  return conversation && conversationTitle(conversation, myId, () => undefined);
}

/** Whose messages they are, and the way to a conversation for them. */
export type Writer = { uid: string; open: (href: string) => void };

/** Tells a person of their messages that were refused, or have waited for too long. */
export async function tellRefused(
  client: QueryClient,
  items: readonly OutgoingMessage[],
  writer: Writer | undefined,
): Promise<void> {
  const stay = currentStay();
  await foreground();
  const here = items.find(({ conversationId }) => isWatched(conversationId));
  const elsewhere = items.filter(({ conversationId }) => !isWatched(conversationId));
  const ids = [...new Set(elsewhere.map(({ conversationId }) => conversationId))];
  const titles = await Promise.all(ids.map((id) => titleOf(client, id, writer?.uid)));
  if (stay.aborted) return;
  if (here) tellNotice({ ...NOT_SENT, body: here.failure?.message });
  if (titles.some((title) => title !== null)) showNotice({ ...NOT_SENT, body: titles.filter(Boolean).join(', ') });
  // No list leads there any more.
  for (const id of ids.filter((_, index) => titles[index] === null)) {
    const wantsToSee = await confirm({
      title: NOT_SENT.title,
      message: 'Nie masz już dostępu do tej rozmowy.',
      confirm: 'Pokaż',
      cancel: 'Zamknij',
      signal: stay,
    });
    if (wantsToSee) return writer?.open(`/messages/${id}`);
  }
}
