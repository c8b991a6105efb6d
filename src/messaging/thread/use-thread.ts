// What a thread shows: the service's messages and those still on their way, as rows.

import { focusManager } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { useOnline } from '#/api/online';
import { announce } from '#/platform/reading/announce';
import { useAuth } from '#/session/auth';
import { sameDay } from '#/ui/dates';
import { sentences } from '#/ui/text/sentences';
import { useMessagingActions } from '../actions';
import { senderName, typeOf } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { useOutbox } from '../drafts/store';
import { withHistory } from '../messages/history';
import { useMessages, useOlderMessages } from '../messages/queries';
import type { Message } from '../messages/types';
import { isLocalMessage, mergeOutgoing, type OutgoingMessage } from '../outbox/outgoing';
import { useWatched } from '../outbox/refusals';
import { spokenMessage } from './bubble/rules';

export type ThreadRow = {
  message: Message;
  mine: boolean;
  /** The first message of its day. */
  dayStart: boolean;
  /** The first of a run by one person, on one day, through one channel. */
  groupStart: boolean;
  /** The writer's name stands above. */
  senderHeader: boolean;
};

/** Messages still on their way from this device have the sender "me". */
export const isMine = ({ senderId }: Pick<Message, 'senderId'>, myId: string | undefined) =>
  senderId === 'me' || senderId === myId;

/** The thread as it is drawn, from the oldest message to the newest. */
export const buildThreadRows = (
  messages: readonly Message[],
  myId: string | undefined,
  withSenders: boolean,
): ThreadRow[] =>
  messages.map((message, index) => {
    const before = messages[index - 1];
    const mine = isMine(message, myId);
    const dayStart = !before || !sameDay(before.sentAt, message.sentAt);
    const isSameWriter = before && (mine ? isMine(before, myId) : before.senderId === message.senderId);
    const isSameWay = (before?.viaConversationId ?? null) === (message.viaConversationId ?? null);
    const groupStart = dayStart || !isSameWriter || !isSameWay;
    return { message, mine, dayStart, groupStart, senderHeader: withSenders && groupStart && !mine };
  });

const subscribe = (listener: () => void) => focusManager.subscribe(listener);
const isFocused = () => focusManager.isFocused();

/** Whether the app is in the foreground, as the cache sees it. */
const useForeground = (): boolean => useSyncExternalStore(subscribe, isFocused);

/** Whether several people write here, so that each message needs its writer's name. */
const hasSenders = (conversation: Conversation | undefined) => {
  const type = conversation && typeOf(conversation);
  const severalWrite = type === 'BROADCAST' && (conversation?.participants?.length ?? 0) > 1;
  return type === 'ANNOUNCEMENTS' || type === 'GROUP' || severalWrite;
};

/** The last of one's own messages that the other person has read. */
const seenIdOf = (rows: readonly ThreadRow[]) =>
  rows.findLast(({ mine, message }) => mine && message.readAt && !isLocalMessage(message))?.message.id;

const rowsOf = (
  older: Message[],
  newest: Message[] | undefined,
  outbox: readonly OutgoingMessage[],
  myId: string | undefined,
  withSenders: boolean,
) => buildThreadRows(mergeOutgoing(withHistory(older, newest ?? []), outbox), myId, withSenders);

/**
 * Has read out what others write while this person looks at the conversation. The list itself is silent: it also mounts
 * old messages while one scrolls.
 */
function useArrivals(
  newest: readonly Message[] | undefined,
  isWatched: boolean,
  spokenOf: (message: Message) => string,
) {
  const known = useRef<ReadonlySet<string>>(null);
  const tell = useEffectEvent((come: readonly Message[]) => announce(sentences(...come.map(spokenOf))));
  useEffect(() => {
    const before = known.current;
    known.current = newest && isWatched ? new Set(newest.map(({ id }) => id)) : null;
    if (!newest || !isWatched || !before) return;
    // What stands before the first known message is old: another one has left the page.
    const come = newest.slice(newest.findIndex(({ id }) => before.has(id)) + 1).filter(({ id }) => !before.has(id));
    tell(come);
  }, [newest, isWatched]);
}

/** All messages of a conversation as rows. While somebody looks at them, they are marked as read. */
export function useThread(conversationId: string, conversation: Conversation | undefined, isOpen: boolean) {
  const myId = useAuth().user?.uid;
  const isWatched = useForeground() && isOpen;
  useWatched(conversationId, isWatched);
  const isOnline = useOnline();
  const newest = useMessages(conversationId, isWatched);
  const older = useOlderMessages(conversationId);
  const outbox = useOutbox(conversationId);
  const { mutate: markRead } = useMessagingActions().markRead;
  const newestId = newest.data?.at(-1)?.id;

  // What was kept from an earlier visit is renewed first.
  useArrivals(newest.data, isWatched && newest.isFetchedAfterMount, (message) =>
    isMine(message, myId) ? '' : spokenMessage(message, false, senderName(conversation, message)),
  );

  useEffect(() => {
    // What was read offline is reported once the connection is back.
    if (newestId && isWatched && isOnline) markRead(conversationId);
  }, [conversationId, newestId, isWatched, isOnline, markRead]);

  // Only the queries' data, not the queries: else the whole thread would be drawn anew whenever a fetch begins or ends.
  const { items } = older;
  const { data: page } = newest;
  const withSenders = hasSenders(conversation);
  const rows = rowsOf(items, page, outbox, myId, withSenders);
  const isDirect = conversation !== undefined && typeOf(conversation) === 'DIRECT';
  const seenId = isDirect ? seenIdOf(rows) : undefined;
  return { myId, newest, older, outbox, rows, seenId };
}

export type ThreadData = ReturnType<typeof useThread>;
