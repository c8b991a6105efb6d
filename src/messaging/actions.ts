// Everything that a person changes in conversations, except sending: that is the outbox's job.

import { useMutation, useQueryClient, type Query, type QueryClient } from '@tanstack/react-query';
import { readJointly } from '#/api/joint-read';
import { ROOT } from '#/api/keys';
import { useKeyedMutation } from '#/api/send-once';
import { addMembers, createChannel, removeMember } from './channels/queries';
import {
  markConversationRead,
  openConversation,
  setConversationMuted,
  updateConversation,
} from './conversations/queries';
import type { ConversationMember, Conversation } from './conversations/types';
import { CONVERSATIONS_KEY, membersKey, pinsKey, detailKey, listKey, messagesKey, olderKey } from './keys';
import type { Message, OlderPages } from './messages/types';
import { orderOnItsWay, PIN_ORDERS, pinMessage, reorderPins, unpinMessage, type PinOrder } from './pins/queries';
import { applyPinOrder, mergePinsIntoMessages } from './pins/rules';

type In<Fields = unknown> = { conversationId: string } & Fields;

// What a write changes in the cache before the next fetch. Entries without data stay empty.

const refreshList = (client: QueryClient) => void client.invalidateQueries({ queryKey: listKey });

function putConversation(client: QueryClient, conversation: Conversation) {
  client.setQueryData(detailKey(conversation.id), conversation);
  refreshList(client);
}

function putMuted(client: QueryClient, conversationId: string, muted: boolean) {
  const change = (one: Conversation) => (one.id === conversationId ? { ...one, muted } : one);
  client.setQueryData<Conversation>(detailKey(conversationId), (now) => now && change(now));
  client.setQueryData<Conversation[]>(listKey, (now) => now?.map(change));
}

/** Reads again what a write may have changed there, such as its members and their number. */
function refreshConversation(client: QueryClient, { conversationId }: In) {
  void client.invalidateQueries({ queryKey: detailKey(conversationId) });
  void client.invalidateQueries({ queryKey: membersKey(conversationId) });
  refreshList(client);
}

function putPins(client: QueryClient, conversationId: string, pins: Message[]) {
  client.setQueryData(pinsKey(conversationId), pins);
  client.setQueryData<Message[]>(messagesKey(conversationId), (now) => now && mergePinsIntoMessages(now, pins));
  client.setQueryData<OlderPages>(
    olderKey(conversationId),
    (now) => now && { ...now, items: mergePinsIntoMessages(now.items, pins) },
  );
  client.setQueryData<Conversation>(detailKey(conversationId), (now) => now && { ...now, pinnedCount: pins.length });
  refreshList(client);
}

/** A live event reports the same change, mostly before the reply: what it already fetches need not be fetched twice. */
const isOnItsWay = ({ state }: Query) => state.isInvalidated && state.fetchStatus === 'fetching';

/** One after the other, or an earlier change could be stored last. */
const PINS_IN_TURN = 'pins';

/**
 * Each action is a mutation of its own. The functions in it, such as `open.mutate`, stay the same for as long as the
 * screen is there, so an effect may call them.
 */
export function useMessagingActions() {
  const client = useQueryClient();
  const refreshAll = () => void client.invalidateQueries({ queryKey: CONVERSATIONS_KEY });
  const refreshOthers = () =>
    readJointly(ROOT.conversations, () => {
      const coming = client.getQueryCache().findAll({ queryKey: CONVERSATIONS_KEY, predicate: isOnItsWay });
      void client.invalidateQueries({ queryKey: CONVERSATIONS_KEY, predicate: (query) => !coming.includes(query) });
    });
  const refreshPins = (conversationId: string) => void client.invalidateQueries({ queryKey: pinsKey(conversationId) });
  const keepPins = (pins: Message[], { conversationId }: In) => putPins(client, conversationId, pins);
  const pinning = {
    scope: PINS_IN_TURN,
    done: (_: QueryClient, pins: Message[], { conversationId }: In) => putPins(client, conversationId, pins),
    unsure: (_: QueryClient, { conversationId }: In) => refreshPins(conversationId),
  };

  return {
    /** Takes the other person's id. */
    open: useMutation({ mutationFn: (userId: string) => openConversation(userId), onSuccess: refreshAll }),
    markRead: useMutation({ mutationFn: (id: string) => markConversationRead(id), onSuccess: refreshOthers }),
    createChannel: useKeyedMutation(createChannel, { done: refreshAll, unsure: refreshAll }),
    rename: useKeyedMutation(
      ({ conversationId, title }: In<{ title: string }>, key) => updateConversation(conversationId, { title }, key),
      { done: putConversation, unsure: refreshConversation, scope: 'conversation' },
    ),
    archive: useKeyedMutation(
      ({ conversationId, archived }: In<{ archived: boolean }>, key) =>
        updateConversation(conversationId, { archived }, key),
      { done: putConversation, unsure: refreshConversation, scope: 'conversation' },
    ),
    mute: useMutation({
      mutationFn: ({ conversationId, muted }: In<{ muted: boolean }>) => setConversationMuted(conversationId, muted),
      scope: { id: 'muted' },
      onMutate: ({ conversationId, muted }) => putMuted(client, conversationId, muted),
      onError: (_, { conversationId, muted }) => {
        putMuted(client, conversationId, !muted);
        // Perhaps only the reply was lost.
        refreshConversation(client, { conversationId });
      },
    }),
    addMembers: useKeyedMutation(
      ({ conversationId, userIds }: In<{ userIds: string[] }>, key) => addMembers(conversationId, userIds, key),
      {
        done: (_, members, { conversationId }) => {
          client.setQueryData(membersKey(conversationId), members);
          refreshConversation(client, { conversationId });
        },
        unsure: refreshConversation,
      },
    ),
    removeMember: useKeyedMutation(
      ({ conversationId, userId }: In<{ userId: string }>, key) => removeMember(conversationId, userId, key),
      {
        done: (_, __, { conversationId, userId }) => {
          client.setQueryData<ConversationMember[]>(membersKey(conversationId), (members) =>
            members?.filter((one) => one.userId !== userId),
          );
          refreshConversation(client, { conversationId });
        },
        unsure: refreshConversation,
      },
    ),
    pin: useKeyedMutation(
      ({ conversationId, messageId }: In<{ messageId: string }>) => pinMessage(conversationId, messageId),
      pinning,
    ),
    unpin: useKeyedMutation(
      ({ conversationId, messageId }: In<{ messageId: string }>) => unpinMessage(conversationId, messageId),
      pinning,
    ),
    reorderPins: useMutation({
      mutationKey: PIN_ORDERS,
      scope: { id: PINS_IN_TURN },
      mutationFn: ({ conversationId, messageIds }: PinOrder) => reorderPins(conversationId, messageIds),
      onMutate({ conversationId, messageIds }) {
        const before = client.getQueryData<Message[]>(pinsKey(conversationId));
        if (before) client.setQueryData(pinsKey(conversationId), applyPinOrder(before, messageIds));
        return before;
      },
      onSuccess(pins, order) {
        if (orderOnItsWay(client, order.conversationId) === order.messageIds) keepPins(pins, order);
      },
      onError(_, { conversationId, messageIds }, before) {
        const isNewest = orderOnItsWay(client, conversationId) === messageIds;
        if (before && isNewest) client.setQueryData(pinsKey(conversationId), before);
        // The order before may not have been stored either.
        refreshPins(conversationId);
      },
    }),
    refreshPins,
  };
}
