import type { UploadFailure } from '#/files/failures';
import type { QueuedFile } from '#/files/upload';
import type { MessageAttachment } from '../messages/types';

/** A file of a message on its way. */
export type OutgoingAttachment = Omit<QueuedFile, 'status' | 'failure'> & {
  kind: MessageAttachment['kind'];
  width?: number;
  height?: number;
  /** The server's record, once the file is there. */
  attachment?: MessageAttachment;
};

/** A message from the press on "send" until the server has it. */
export type OutgoingMessage = {
  tempId: string;
  conversationId: string;
  body: string;
  /** The live lesson in which it was written. */
  sessionId: string | null;
  /** When the person sent it. */
  sentAt: string;
  /** The same at every try, so that the message is stored once. */
  messageKey: string;
  attachments: OutgoingAttachment[];
  status: 'sending' | 'failed';
  failure?: UploadFailure;
  /** The server has it. It is still here until the thread has read the server's own. */
  serverId?: string;
};
