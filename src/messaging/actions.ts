// Everything that a person changes in conversations, except sending: that is the outbox's job.

import { useMutation, useQueryClient, type Query, type QueryClient } from '@tanstack/react-query';
import { readJointly } from '#/api/joint-read';
import { ifAsSent, orFound, useKeyedMutation } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import { addMembers, createChannel, listMembers, removeMember } from './channels/queries';
import {
  getConversation,
  listConversations,
  markConversationRead,
  openConversation,
  setConversationMuted,
  updateConversation,
} from './conversations/queries';
import type { ConversationMember, Conversation } from './conversations/types';
import { CONVERSATIONS_KEY, membersKey, pinsKey, detailKey, listKey, messagesKey, olderKey } from './keys';
import type { Message, OlderPages } from './messages/types';
import {
  listPins,
  orderOnItsWay,
  PIN_ORDERS,
  pinMessage,
  reorderPins,
  unpinMessage,
  type PinOrder,
} from './pins/queries';
import { applyPinOrder, mergePinsIntoMessages } from './pins/rules';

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

/** Reads again what a write may have changed there, such as the number of its members. */
function refreshConversation(client: QueryClient, conversationId: string) {
  void client.invalidateQueries({ queryKey: detailKey(conversationId) });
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

const findConversation = (conversationId: string, isAsSent: (now: Conversation) => boolean) =>
  ifAsSent(getConversation(conversationId), isAsSent);

const findPins = (conversationId: string, areAsSent: (ids: string[]) => boolean) =>
  ifAsSent(listPins(conversationId), (pins) => areAsSent(pins.map(({ id }) => id)));

/** Other channels may have the same name, also one that was made here a moment ago. */
const NEW_FOR_MS = 10 * 60_000;
const made = new Set<string>();
const isNew = ({ id, createdAt }: Conversation) => !made.has(id) && Date.now() - Date.parse(createdAt) < NEW_FOR_MS;

type In<Fields = unknown> = { conversationId: string } & Fields;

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

  return {
    /** Takes the other person's id. */
    open: useMutation({ mutationFn: (userId: string) => openConversation(userId), onSuccess: refreshAll }),
    markRead: useMutation({ mutationFn: (id: string) => markConversationRead(id), onSuccess: refreshOthers }),
    createChannel: useKeyedMutation(createChannel, {
      done: (_, { id }) => {
        made.add(id);
        refreshAll();
      },
      find: async (_, { title }) =>
        (await listConversations()).find((one) => one.title === title && isNew(one)) ?? null,
    }),
    rename: useKeyedMutation(
      ({ conversationId, title }: In<{ title: string }>, key) => updateConversation(conversationId, { title }, key),
      {
        done: putConversation,
        find: (_, { conversationId, title }) => findConversation(conversationId, (now) => now.title === title),
      },
    ),
    archive: useKeyedMutation(
      ({ conversationId, archived }: In<{ archived: boolean }>, key) =>
        updateConversation(conversationId, { archived }, key),
      {
        done: putConversation,
        find: (_, { conversationId, archived }) =>
          findConversation(conversationId, ({ archivedAt }) => Boolean(archivedAt) === archived),
      },
    ),
    mute: useMutation({
      mutationFn: ({ conversationId, muted }: In<{ muted: boolean }>) =>
        orFound<unknown>(setConversationMuted(conversationId, muted), () =>
          findConversation(conversationId, (now) => Boolean(now.muted) === muted),
        ),
      onMutate: ({ conversationId, muted }) => putMuted(client, conversationId, muted),
      onError: (_, { conversationId, muted }) => {
        putMuted(client, conversationId, !muted);
        // Perhaps only the reply was lost.
        refreshConversation(client, conversationId);
      },
    }),
    addMembers: useKeyedMutation(
      ({ conversationId, userIds }: In<{ userIds: string[] }>, key) => addMembers(conversationId, userIds, key),
      {
        done: (_, members, { conversationId }) => {
          client.setQueryData(membersKey(conversationId), members);
          refreshConversation(client, conversationId);
        },
        find: async (_, { conversationId, userIds }) => {
          const members = await listMembers(conversationId);
          return userIds.every((id) => members.some(({ userId }) => userId === id)) ? members : null;
        },
      },
    ),
    removeMember: useKeyedMutation(
      ({ conversationId, userId }: In<{ userId: string }>, key) => removeMember(conversationId, userId, key),
      {
        done: (_, __, { conversationId, userId }) => {
          client.setQueryData<ConversationMember[]>(membersKey(conversationId), (members) =>
            members?.filter((one) => one.userId !== userId),
          );
          refreshConversation(client, conversationId);
        },
        find: async (_, { conversationId, userId }) =>
          (await listMembers(conversationId)).some((one) => one.userId === userId) ? null : undefined,
        about: ({ userId }) => userId,
      },
    ),
    pin: useMutation({
      mutationFn: ({ conversationId, messageId }: In<{ messageId: string }>) =>
        orFound(pinMessage(conversationId, messageId), () =>
          findPins(conversationId, (ids) => ids.includes(messageId)),
        ),
      onSuccess: keepPins,
    }),
    unpin: useMutation({
      mutationFn: ({ conversationId, messageId }: In<{ messageId: string }>) =>
        orFound(unpinMessage(conversationId, messageId), () =>
          findPins(conversationId, (ids) => !ids.includes(messageId)),
        ),
      onSuccess: keepPins,
    }),
    reorderPins: useMutation({
      mutationKey: PIN_ORDERS,
      // One after the other, or an earlier order could be stored last.
      scope: { id: 'pin-orders' },
      mutationFn: ({ conversationId, messageIds }: PinOrder) =>
        orFound(reorderPins(conversationId, messageIds), () =>
          findPins(conversationId, (ids) => ids.join() === messageIds.join()),
        ),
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
