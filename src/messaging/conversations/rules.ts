// What a conversation is called, who is in it, and what its reader may do. `myId` is the signed-in person's.

import type { NameOf } from '#/session/people/directory';
import { plural } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';
import type { Message } from '../messages/types';
import { isLocalMessage } from '../outbox/outgoing';
import type { Conversation, ConversationType } from './types';

const SCHOOL_ANNOUNCEMENTS = 'Ogłoszenia szkoły';

export const typeOf = ({ type = 'DIRECT' }: Pick<Conversation, 'type'>): ConversationType => type;

export const isChannel = (conversation: Conversation) => ['GROUP', 'BROADCAST'].includes(typeOf(conversation));

/** The other person of a direct conversation. */
export function counterpartOf(conversation: Conversation, myId: string | undefined): string | null {
  if (typeOf(conversation) !== 'DIRECT') return null;
  const { participants = [], instructorId = null, studentId = null } = conversation;
  const other = participants.find(({ userId }) => userId !== myId);
  return other?.userId ?? (instructorId === myId ? studentId : instructorId);
}

export const participantName = ({ participants = [] }: Conversation, userId: string | null | undefined) =>
  participants.find((one) => one.userId === userId)?.displayName || undefined;

/** Who wrote a message. Some announcements have no writer. */
export const senderName = (conversation: Conversation | undefined, { senderId, senderName: given }: Message) =>
  (conversation && participantName(conversation, senderId)) ?? given ?? undefined;

export function conversationTitle(conversation: Conversation, myId: string | undefined, nameOf: NameOf): string {
  const type = typeOf(conversation);
  if (type === 'ANNOUNCEMENTS') return SCHOOL_ANNOUNCEMENTS;
  if (type !== 'DIRECT') return conversation.title?.trim() || (type === 'GROUP' ? 'Grupa' : 'Kanał');
  const other = counterpartOf(conversation, myId);
  return participantName(conversation, other) || (other && nameOf(other)) || 'Rozmowa';
}

/** How many people get what is written. In a broadcast channel, its senders don't count. */
export function recipientCount(conversation: Conversation): number | null {
  const { memberCount, participants = [] } = conversation;
  if (memberCount == null || typeOf(conversation) !== 'BROADCAST') return memberCount ?? null;
  return Math.max(0, memberCount - participants.filter(({ role }) => role === 'SENDER').length);
}

export function membersLabel(conversation: Conversation): string | null {
  const count = recipientCount(conversation);
  if (count === null) return null;
  if (typeOf(conversation) !== 'BROADCAST') return plural(count, 'osoba', 'osoby', 'osób');
  return conversation.audience === 'STAFF'
    ? plural(count, 'osoba z kadry', 'osoby z kadry', 'osób z kadry')
    : plural(count, 'kursant', 'kursantów', 'kursantów');
}

/** Null for a direct conversation. */
export function channelSubtitle(conversation: Conversation): string | null {
  const type = typeOf(conversation);
  if (type === 'DIRECT') return null;
  if (type === 'ANNOUNCEMENTS') return 'Tylko do odczytu';
  return dotted(
    type === 'GROUP' ? 'Grupa' : 'Kanał nadawczy',
    membersLabel(conversation),
    conversation.archivedAt && 'zarchiwizowany',
  );
}

/** In a direct conversation only the teacher pins. */
export function canPinIn(conversation: Conversation, myId: string | undefined): boolean {
  const type = typeOf(conversation);
  return type === 'DIRECT' ? Boolean(myId) && conversation.instructorId === myId : canManage(conversation);
}

export const canManage = (conversation: Conversation): boolean => {
  const type = typeOf(conversation);
  return (
    (type === 'BROADCAST' && conversation.myRole === 'SENDER') || (type === 'GROUP' && conversation.myRole === 'MEMBER')
  );
};

export const canEditMembers = (conversation: Conversation): boolean =>
  canManage(conversation) && (conversation.membershipRule ?? 'MANUAL') === 'MANUAL' && !conversation.archivedAt;

/** A message that came through a channel is pinned in that channel. */
export const canPinMessage = (conversation: Conversation, message: Message, myId: string | undefined) =>
  canPinIn(conversation, myId) && !message.viaConversationId && !isLocalMessage(message);

/** The last message, as the list shows it: with its writer where that isn't clear. */
export function previewLine(conversation: Conversation, myId: string | undefined): string {
  const { lastMessagePreview, lastMessageSenderId } = conversation;
  if (lastMessagePreview == null) return 'Brak wiadomości';
  if (lastMessageSenderId && lastMessageSenderId === myId) return `Ty: ${lastMessagePreview}`;
  const [firstName] =
    (isChannel(conversation) && participantName(conversation, lastMessageSenderId)?.split(/\s+/)) || [];
  return firstName ? `${firstName}: ${lastMessagePreview}` : lastMessagePreview;
}

const SENDER_ROLES = new Map([
  ['TENANT_OWNER', 'Właściciel'],
  ['TENANT_ADMIN', 'Administrator'],
  ['INSTRUCTOR', 'Nauczyciel'],
  ['STUDENT', 'Kursant'],
]);

export const senderRole = (role: string | null | undefined) => SENDER_ROLES.get(role ?? '') ?? null;
