// Records as the service sends them to whoever asks.

import type { Conversation as ConversationReply } from '#/messaging/conversations/types.ts';
import type { MessageReply } from '#/messaging/messages/queries.ts';
import { users, type User } from '../people/people.ts';
import { isChannel, isUnread, mail, threadOf, type Shown } from './threads.ts';
import type { Attachment, Conversation, Message } from './types.ts';

const personOf = (id: string) => users.find((one) => one.id === id);
export const nameOf = (id: string) => personOf(id)?.fullName ?? null;

/**
 * Only the first role counts. An unknown id gives undefined, while nameOf gives null.
 */
const roleOf = (id: string) => {
  const role = personOf(id)?.roles[0];
  return role === 'TEACHER' ? 'INSTRUCTOR' : role;
};

/**
 * Membership is not checked for direct and group conversations, so the conversation should come
 * from conversationOf, which finds only those of the person asking.
 */
export const mayPost = (me: User, { type, members, archivedAt }: Conversation) =>
  !archivedAt && type !== 'ANNOUNCEMENTS' && (type !== 'BROADCAST' || members.get(me.id)?.role === 'SENDER');

/**
 * A message that came from a channel is pinned if the channel pins it, whatever the conversation
 * it is shown in has pinned.
 */
const isPinned = ({ message, via }: Shown, conversation: Conversation) =>
  (via ?? conversation).pins.includes(message.id);

/** The conversation's own pins in their order, then those of channels. */
export function pinsFor(me: User, conversation: Conversation): Shown[] {
  // Starting from the thread drops pins whose message this person does not see.
  const pinned = threadOf(me, conversation).filter((one) => isPinned(one, conversation));
  // Gives -1 for a channel's message, whose id stands in the channel's pins. Those are therefore
  // not sorted by it and keep the thread's order, oldest first.
  const place = ({ message }: Shown) => conversation.pins.indexOf(message.id);
  return [
    ...pinned.filter(({ via }) => !via).toSorted((a, b) => place(a) - place(b)),
    ...pinned.filter(({ via }) => via),
  ];
}

export function toSentConversation(me: User, conversation: Conversation): ConversationReply {
  // members is a Map, which JSON would turn into an empty object, so participants replaces it
  // below.
  const { pins: _, members, ...rest } = conversation;
  const thread = threadOf(me, conversation);
  // May be a message from a channel. An empty body, possible when only files were sent, gives the
  // preview "Załącznik", and an empty thread gives null.
  const last = thread.at(-1)?.message;
  // Broadcasts and announcements list only their senders, while memberCount still counts
  // everybody.
  const listed = rest.type === 'DIRECT' || rest.type === 'GROUP' ? 'MEMBER' : 'SENDER';
  return {
    ...rest,
    participants: [...members]
      .filter(([, { role }]) => role === listed)
      .map(([userId, { role }]) => ({ userId, displayName: nameOf(userId), role })),
    memberCount: members.size,
    myRole: members.get(me.id)?.role,
    muted: members.get(me.id)?.muted ?? false,
    unreadCount: thread.filter(isUnread(me)).length,
    lastMessageAt: last?.sentAt ?? null,
    lastMessagePreview: last ? last.body || 'Załącznik' : null,
    lastMessageSenderId: last?.senderId ?? null,
    pinnedCount: pinsFor(me, conversation).length,
    canPost: mayPost(me, conversation),
  };
}

/**
 * Names each field it sends, so the owner, the message id and draw stay inside the service.
 */
export const toSentAttachment = ({
  id,
  kind,
  fileName,
  contentType,
  sizeBytes,
  width,
  height,
  expired,
}: Attachment) => ({
  id,
  kind,
  fileName,
  contentType,
  sizeBytes,
  width,
  height,
  expired,
});

/** Those who are meant to read a message of a channel, and when each did. */
export const readsOf = ({ type, members }: Conversation, { senderId, readBy }: Message) =>
  [...members]
    .filter(([id, { role }]) => id !== senderId && (type !== 'BROADCAST' || role === 'MEMBER'))
    .map(([userId]) => ({ userId, displayName: nameOf(userId), readAt: readBy.get(userId) ?? null }));

export function toSentMessage(me: User, conversation: Conversation, shown: Shown): MessageReply {
  const { message, via } = shown;
  const { id, senderId, body, lessonId, sentAt, readBy } = message;
  // Only the writer of a channel's message gets the counts, and spreading null below adds no
  // fields. Kacper's line in the planetarium group, with two members, has a recipientCount of 1.
  // Pins hold ids without a time, so sentAt also stands in for pinnedAt.
  const reads = isChannel(conversation) && senderId === me.id ? readsOf(conversation, message) : null;
  return {
    id,
    conversationId: conversation.id,
    senderId,
    senderName: nameOf(senderId),
    senderRole: roleOf(senderId),
    body,
    lessonId,
    sentAt,
    readAt: conversation.type === 'DIRECT' ? ([...readBy.values()][0] ?? null) : null,
    ...(reads && { recipientCount: reads.length, readCount: reads.filter(({ readAt }) => readAt).length }),
    pinnedAt: isPinned(shown, conversation) ? sentAt : null,
    viaConversationId: via?.id ?? null,
    viaTitle: via?.title ?? null,
    attachments: mail(me.school)
      .attachments.filter(({ messageId }) => messageId === id)
      .map(toSentAttachment),
  };
}
