// What a write changes in the cache before the server is asked again. Entries that hold nothing stay empty.

import type { QueryClient } from '@tanstack/react-query';
import type { Conversation } from './conversations/types';
import { detailKey, listKey, messagesKey, olderKey, pinsKey } from './keys';
import type { Message, OlderPages } from './messages/types';
import { mergePinsIntoMessages } from './pins/rules';

const refreshList = (client: QueryClient) => void client.invalidateQueries({ queryKey: listKey });

export function putConversation(client: QueryClient, conversation: Conversation) {
  client.setQueryData(detailKey(conversation.id), conversation);
  refreshList(client);
}

export function putMuted(client: QueryClient, conversationId: string, muted: boolean) {
  const change = (one: Conversation) => (one.id === conversationId ? { ...one, muted } : one);
  client.setQueryData<Conversation>(detailKey(conversationId), (now) => now && change(now));
  client.setQueryData<Conversation[]>(listKey, (now) => now?.map(change));
}

/** After members came or went: their number stands in the conversation. */
export function refreshConversation(client: QueryClient, conversationId: string) {
  void client.invalidateQueries({ queryKey: detailKey(conversationId) });
  refreshList(client);
}

export function putPins(client: QueryClient, conversationId: string, pins: Message[]) {
  client.setQueryData(pinsKey(conversationId), pins);
  client.setQueryData<Message[]>(messagesKey(conversationId), (now) => now && mergePinsIntoMessages(now, pins));
  client.setQueryData<OlderPages>(
    olderKey(conversationId),
    (now) => now && { ...now, items: mergePinsIntoMessages(now.items, pins) },
  );
  client.setQueryData<Conversation>(detailKey(conversationId), (now) => now && { ...now, pinnedCount: pins.length });
  refreshList(client);
}

/** A message that the server has taken. Others may have come before it that are not here yet. */
export const appendMessage = (client: QueryClient, message: Message) =>
  client.setQueryData<Message[]>(messagesKey(message.conversationId), (now) =>
    now?.every(({ id }) => id !== message.id) ? [...now, { ...message, isAhead: true }] : now,
  );
