// What the school keeps about its conversations. What it shows of them is worked out for whoever asks: see threads.ts.

import type { Audience, ConversationType, MembershipRule } from '#/messaging/conversations/types.ts';
import type { MessageAttachment } from '#/messaging/messages/types.ts';
import { newId } from '../base/index.ts';

export type Member = { role: 'SENDER' | 'MEMBER'; muted?: boolean };

export type Conversation = {
  id: string;
  type: ConversationType;
  title: string | null;
  /** By user id. */
  members: Map<string, Member>;
  /** The two of a direct conversation. */
  instructorId: string | null;
  studentId: string | null;
  audience: Audience;
  membershipRule: MembershipRule;
  createdBy: string;
  createdAt: string;
  archivedAt: string | null;
  /** Ids of messages, in the order in which they show. */
  pins: string[];
};

export type Attachment = MessageAttachment & {
  conversationId: string;
  ownerId: string;
  /** The message that it went with. */
  messageId: string | null;
  /** Makes the content of a file that nobody has uploaded. */
  draw?: () => Uint8Array<ArrayBuffer>;
};

export type Message = {
  id: string;
  conversationId: string;
  senderId: string;
  body: string;
  lessonId: string | null;
  sentAt: string;
  /** When each person first saw it, by user id. */
  readBy: Map<string, string>;
  reportedBy: Set<string>;
};

export type Mail = { conversations: Conversation[]; messages: Message[]; attachments: Attachment[] };

export const newConversation = (
  fields: Pick<Conversation, 'type' | 'members' | 'createdBy' | 'createdAt'> & Partial<Conversation>,
): Conversation => ({
  id: newId(),
  title: null,
  instructorId: null,
  studentId: null,
  audience: 'STUDENTS',
  membershipRule: 'MANUAL',
  archivedAt: null,
  pins: [],
  ...fields,
});

export const newMessage = (
  fields: Pick<Message, 'conversationId' | 'senderId' | 'body' | 'sentAt'> & Partial<Message>,
): Message => ({ id: newId(), lessonId: null, readBy: new Map(), reportedBy: new Set(), ...fields });

export const newAttachment = (
  fields: Pick<Attachment, 'id' | 'conversationId' | 'ownerId' | 'fileName' | 'sizeBytes'> & Partial<Attachment>,
): Attachment => ({
  kind: 'IMAGE',
  contentType: 'image/png',
  width: null,
  height: null,
  expired: false,
  messageId: null,
  ...fields,
});
