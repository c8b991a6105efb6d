import { sameDay } from '#/ui/dates';
import type { Message } from '../messages/types';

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

/** What goes out from this device is from "me". */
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
