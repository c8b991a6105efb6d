export type MessageAttachment = {
  id: string;
  kind: 'IMAGE' | 'FILE';
  fileName: string;
  /** May have parameters after a semicolon. */
  contentType: string;
  sizeBytes: number;
  width: number | null;
  height: number | null;
  /** The school no longer keeps the file. */
  expired: boolean;
  /** The file on this device, while its message is on the way. */
  localUri?: string;
};

export type Message = {
  id: string;
  conversationId: string;
  senderId: string;
  senderName?: string | null;
  senderRole?: string | null;
  /** Empty when the message has only files. */
  body: string;
  /** The lesson during which it was written. */
  sessionId: string | null;
  sentAt: string;
  readAt?: string | null;
  /** Of one's own messages in a channel. */
  readCount?: number | null;
  recipientCount?: number | null;
  pinnedAt?: string | null;
  /** Posted in that channel, and shown here too. */
  viaConversationId?: string | null;
  viaTitle?: string | null;
  attachments?: MessageAttachment[];
  /** Sent from here and not yet fetched from the service: messages before it may be missing. */
  isAhead?: true;
};

/** From the oldest to the newest. */
export type MessagePage = { items: Message[]; nextCursor: string | null };

/** What was read of a thread before its newest page, and where the next older page begins. */
export type OlderPages = { items: Message[]; cursor: string | null };

type Person = { userId: string; displayName: string | null };
export type MessageReads = {
  total: number;
  read: number;
  readers: (Person & { readAt: string | null })[];
  unread: Person[];
};
