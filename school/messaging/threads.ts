// Who sees what. A channel for students is no conversation of theirs: each of its messages stands in the student's
// direct conversation with whoever wrote it, or among the announcements when there is none.

import { perSchool, Problem } from '../base/index.ts';
import { isStaff, type User } from '../people/people.ts';
import { seed } from './seed.ts';
import type { Conversation, Message, Mail } from './types.ts';

export const mail = perSchool<Mail>(seed);

export const isChannel = ({ type }: Conversation) => type === 'GROUP' || type === 'BROADCAST';
const isForStudents = ({ type, audience }: Conversation) => type === 'BROADCAST' && audience === 'STUDENTS';

/** The conversations in someone's list. */
export const conversationsOf = (me: User): Conversation[] =>
  mail(me.school).conversations.filter((one) => one.members.has(me.id) && (isStaff(me) || !isForStudents(one)));

/** One of them, or a 404. */
export function conversationOf(me: User, id: string): Conversation {
  const conversation = conversationsOf(me).find((one) => one.id === id);
  if (!conversation) throw new Problem(404, 'conversation_not_found');
  return conversation;
}

const directBetween = (all: Conversation[], teacherId: string, studentId: string) =>
  all.find((one) => one.instructorId === teacherId && one.studentId === studentId);

/** The conversation in which a student finds a message of a channel. */
function placeOf({ conversations }: Mail, { senderId }: Message, studentId: string): Conversation | undefined {
  return (
    directBetween(conversations, senderId, studentId) ?? conversations.find(({ type }) => type === 'ANNOUNCEMENTS')
  );
}

/** A message, and the channel that it came from when it was not written here. */
export type Shown = { message: Message; via?: Conversation };

/** What someone sees in a conversation, from the oldest to the newest. */
export function threadOf(me: User, conversation: Conversation): Shown[] {
  const all = mail(me.school);
  const reader = conversation.studentId ?? me.id;
  const channels = new Map(
    all.conversations.filter((one) => isForStudents(one) && one.members.has(reader)).map((one) => [one.id, one]),
  );
  return all.messages
    .flatMap((message): Shown[] => {
      if (message.conversationId === conversation.id) return [{ message }];
      const via = channels.get(message.conversationId);
      const isHere = via && !isChannel(conversation) && placeOf(all, message, reader) === conversation;
      return isHere ? [{ message, via }] : [];
    })
    .toSorted((a, b) => a.message.sentAt.localeCompare(b.message.sentAt));
}

/** One message of a thread, or a 404. */
export function shownIn(me: User, conversation: Conversation, messageId: string): Shown {
  const shown = threadOf(me, conversation).find(({ message }) => message.id === messageId);
  if (!shown) throw new Problem(404, 'message_not_found');
  return shown;
}

export const isUnread =
  (me: User) =>
  ({ message }: Shown) =>
    message.senderId !== me.id && !message.readBy.has(me.id);

/** The live channels of everyone whom a change concerns. */
export const listenersOf = ({ members }: Conversation) => [...members.keys()].map((id) => `user:${id}` as const);
