// Everything that a person changes in conversations, except sending: that is the outbox's job.

import { useMutation, useQueryClient, type Query, type QueryClient, type QueryKey } from '@tanstack/react-query';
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
import { pinMessage, reorderPins, unpinMessage } from './pins/queries';
import { applyPinOrder, mergePinsIntoMessages, ownPins } from './pins/rules';

type In<Fields = unknown> = { conversationId: string } & Fields;

// What a write changes in the cache before the next fetch. Entries without data stay empty.

const refreshList = (client: QueryClient) => void client.invalidateQueries({ queryKey: listKey });

/** Reads again what a write may have changed there, such as its members and their number. */
function refreshConversation(client: QueryClient, { conversationId }: In) {
  void client.invalidateQueries({ queryKey: detailKey(conversationId) });
  void client.invalidateQueries({ queryKey: membersKey(conversationId) });
  refreshList(client);
}

/**
 * The reply to a write, or what the cache has read meanwhile: that is newer, as others may have changed the same since
 * the reply was written.
 */
async function newest<T>(client: QueryClient, queryKey: QueryKey, write: () => Promise<T>): Promise<T> {
  const before = client.getQueryData<T>(queryKey);
  const reply = await write();
  const now = client.getQueryData<T>(queryKey);
  return now === undefined || now === before ? reply : now;
}

/** Shows what was changed here, and reads the rest again. */
function putChange(client: QueryClient, conversationId: string, change: Partial<Conversation>) {
  client.setQueryData<Conversation>(detailKey(conversationId), (now) => now && { ...now, ...change });
  client.setQueryData<Conversation[]>(listKey, (now) =>
    now?.map((one) => (one.id === conversationId ? { ...one, ...change } : one)),
  );
  refreshConversation(client, { conversationId });
}

function putPins(client: QueryClient, pins: Message[], { conversationId }: In) {
  client.setQueryData(pinsKey(conversationId), pins);
  client.setQueryData<Message[]>(messagesKey(conversationId), (now) => now && mergePinsIntoMessages(now, pins));
  client.setQueryData<OlderPages>(
    olderKey(conversationId),
    (now) => now && { ...now, items: mergePinsIntoMessages(now.items, pins) },
  );
  client.setQueryData<Conversation>(detailKey(conversationId), (now) => now && { ...now, pinnedCount: pins.length });
  refreshList(client);
  refreshPins(client, { conversationId });
}

const refreshPins = (client: QueryClient, { conversationId }: In) =>
  void client.invalidateQueries({ queryKey: pinsKey(conversationId) });

/** A live event reports the same change, mostly before the reply: what it already fetches need not be fetched twice. */
const isOnItsWay = ({ state }: Query) => state.isInvalidated && state.fetchStatus === 'fetching';

/** One after the other, or an earlier change could be stored last. */
const PINNING = { done: putPins, unsure: refreshPins, scope: 'pins' };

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

  return {
    /** Takes the other person's id. */
    open: useMutation({ mutationFn: (userId: string) => openConversation(userId), onSuccess: refreshAll }),
    markRead: useMutation({ mutationFn: (id: string) => markConversationRead(id), onSuccess: refreshOthers }),
    createChannel: useKeyedMutation(createChannel, { done: refreshAll, unsure: refreshAll }),
    rename: useKeyedMutation(
      ({ conversationId, title }: In<{ title: string }>, key) =>
        newest(client, detailKey(conversationId), () => updateConversation(conversationId, { title }, key)),
      {
        done: (_, { title }, { conversationId }) => putChange(client, conversationId, { title }),
        unsure: refreshConversation,
        scope: 'conversation',
      },
    ),
    archive: useKeyedMutation(
      ({ conversationId, archived }: In<{ archived: boolean }>, key) =>
        newest(client, detailKey(conversationId), () => updateConversation(conversationId, { archived }, key)),
      {
        done: (_, { archivedAt, canPost }, { conversationId }) =>
          putChange(client, conversationId, { archivedAt, canPost }),
        unsure: refreshConversation,
        scope: 'conversation',
      },
    ),
    mute: useKeyedMutation(
      ({ conversationId, muted }: In<{ muted: boolean }>) => setConversationMuted(conversationId, muted),
      {
        done: (_, __, { conversationId, muted }) => putChange(client, conversationId, { muted }),
        unsure: refreshConversation,
        scope: 'muted',
      },
    ),
    addMembers: useKeyedMutation(
      ({ conversationId, userIds }: In<{ userIds: string[] }>, key) =>
        newest(client, membersKey(conversationId), () => addMembers(conversationId, userIds, key)),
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
      ({ conversationId, messageId }: In<{ messageId: string }>) =>
        newest(client, pinsKey(conversationId), () => pinMessage(conversationId, messageId)),
      PINNING,
    ),
    unpin: useKeyedMutation(
      ({ conversationId, messageId }: In<{ messageId: string }>) =>
        newest(client, pinsKey(conversationId), () => unpinMessage(conversationId, messageId)),
      PINNING,
    ),
    reorderPins: useKeyedMutation(({ conversationId, messageIds }: In<{ messageIds: string[] }>) => {
      // One of them may have been taken off while this waited for its turn, and the service wants them all.
      const pins = ownPins(client.getQueryData<Message[]>(pinsKey(conversationId)) ?? []);
      const ids = applyPinOrder(pins, messageIds).map(({ id }) => id);
      return newest(client, pinsKey(conversationId), () => reorderPins(conversationId, ids));
    }, PINNING),
    refreshPins: (conversationId: string) => refreshPins(client, { conversationId }),
  };
}
