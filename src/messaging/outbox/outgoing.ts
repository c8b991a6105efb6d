// A message on its way: what it is made of, what becomes of it after a try to send it, and how the thread shows it.

import { NETWORK_MESSAGE } from '#/api/error-text';
import { classifySendError, isAttachmentIdInvalid, type UploadFailure } from '#/files/failures';
import type { QueuedFile } from '#/files/upload';
import { bySentAt } from '../messages/history';
import type { Message, MessageAttachment } from '../messages/types';

/** A file of a message on its way. */
export type OutgoingAttachment = Omit<QueuedFile, 'status' | 'failure'> & {
  kind: MessageAttachment['kind'];
  width?: number;
  height?: number;
  /** The service's record, once the file is there. */
  attachment?: MessageAttachment;
};

/** A message from the press on "send" until the service has it. */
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
  /** The service has it. It is still here until the thread has read the service's own. */
  serverId?: string;
};

export const missingUploads = ({ attachments }: OutgoingMessage) => attachments.filter(({ attachment }) => !attachment);

/** All its files are uploaded: only the message itself is left to send. */
export const isReady = (item: OutgoingMessage) =>
  item.status === 'sending' && !item.serverId && missingUploads(item).length === 0;

/** Whether it goes out by itself once the service can be reached and works again. */
export const awaitsServer = ({ failure }: Pick<OutgoingMessage, 'failure'>) => failure?.kind === 'network';

/** Of a message that the last run of the app has left: it goes out by itself. */
export const RESTORED_FAILURE: UploadFailure = {
  kind: 'network',
  message: NETWORK_MESSAGE,
  retryable: true,
  includeOnSend: true,
};

export const OUTBOX_MAX_AGE_MS = 24 * 3_600_000;

export const EXPIRED_FAILURE: UploadFailure = {
  kind: 'expired',
  message: 'Nie wysłano. Wiadomość czekała ponad dobę.',
  retryable: true,
  includeOnSend: false,
};

/** What has waited for so long may be out of date: its writer decides. */
export function isStale({ sentAt }: OutgoingMessage, now: number): boolean {
  const at = Date.parse(sentAt);
  return Number.isNaN(at) || now - at > OUTBOX_MAX_AGE_MS;
}

export const withFailure = (item: OutgoingMessage, failure: UploadFailure): OutgoingMessage => ({
  ...item,
  status: 'failed',
  failure,
});

/** A message behind one that waits must wait too, or the two could change places. */
export const heldBack = (item: OutgoingMessage, failure: UploadFailure) =>
  isReady(item) ? withFailure(item, failure) : item;

/** As at the first try, unless it has waited for too long. */
export const resumed = (item: OutgoingMessage, now: number): OutgoingMessage =>
  isStale(item, now) ? withFailure(item, EXPIRED_FAILURE) : { ...item, status: 'sending', failure: undefined };

/** Makes every file go up again, as a new one. */
const forgetAttachmentIds = (item: OutgoingMessage, newKey: () => string): OutgoingMessage => ({
  ...item,
  attachments: item.attachments.map((file) => ({
    ...file,
    attachment: undefined,
    progress: 0,
    uploadKey: newKey(),
  })),
});

/** Files that the service no longer takes all go up again. */
export const refused = (item: OutgoingMessage, failure: unknown, newKey: () => string) =>
  withFailure(isAttachmentIdInvalid(failure) ? forgetAttachmentIds(item, newKey) : item, classifySendError(failure));

export const withFile = (item: OutgoingMessage, localId: string, fields: Partial<OutgoingAttachment>) => ({
  ...item,
  attachments: item.attachments.map((file) => (file.localId === localId ? { ...file, ...fields } : file)),
});

const weigh = ({ size }: OutgoingAttachment) => Math.max(1, size);
const shareOf = ({ attachment, progress }: OutgoingAttachment) => (attachment ? 1 : Math.min(1, Math.max(0, progress)));
const sum = (numbers: readonly number[]) => numbers.reduce((total, one) => total + one, 0);

/** How much of the files is uploaded, from 0 to 1, weighted by size; null when there is nothing to wait for. */
export function outgoingProgress(item: OutgoingMessage): number | null {
  if (item.status !== 'sending' || missingUploads(item).length === 0) return null;
  return sum(item.attachments.map((file) => weigh(file) * shareOf(file))) / sum(item.attachments.map(weigh));
}

export const TEMP_PREFIX = 'tmp-';
export const FAILED_PREFIX = 'failed-';
const LOCAL_PREFIX = 'local-';

/** The id in the outbox of a message that the thread shows. */
export const tempIdOf = (messageId: string) =>
  messageId.startsWith(FAILED_PREFIX) ? messageId.slice(FAILED_PREFIX.length) : messageId;

/** Still on its way, or failed: the service doesn't know it. */
export const isLocalMessage = ({ id }: Pick<Message, 'id'>) =>
  id.startsWith(TEMP_PREFIX) || id.startsWith(FAILED_PREFIX);

const toMessageAttachment = (file: OutgoingAttachment): MessageAttachment => ({
  id: file.attachment?.id ?? LOCAL_PREFIX + file.localId,
  kind: file.attachment?.kind ?? file.kind,
  fileName: file.attachment?.fileName ?? file.name,
  contentType: file.attachment?.contentType ?? file.mimeType,
  sizeBytes: file.attachment?.sizeBytes ?? file.size,
  width: (file.attachment ?? file).width ?? null,
  height: (file.attachment ?? file).height ?? null,
  expired: false,
  localUri: file.uri,
});

export const outgoingToMessage = ({ tempId, status, attachments, ...item }: OutgoingMessage): Message => ({
  id: status === 'failed' ? FAILED_PREFIX + tempId : tempId,
  conversationId: item.conversationId,
  senderId: 'me',
  body: item.body,
  sessionId: item.sessionId,
  sentAt: item.sentAt,
  readAt: null,
  attachments: attachments.map(toMessageAttachment),
});

/** The thread with what is still on its way, which stands after all that the service has. */
export function mergeOutgoing(messages: Message[], outbox: readonly OutgoingMessage[]): Message[] {
  const waiting = outbox.filter(({ serverId }) => !serverId || !messages.some(({ id }) => id === serverId));
  if (waiting.length === 0) return messages;
  return [...messages, ...waiting.sort(bySentAt).map(outgoingToMessage)];
}
