// A message on its way: what it is made of, how far it is, and how the thread shows it meanwhile.

import type { DraftAttachment } from '../drafts/types';
import { bySentAt } from '../messages/history';
import type { Message, MessageAttachment } from '../messages/types';
import type { OutgoingAttachment, OutgoingMessage } from './types';

export const TEMP_PREFIX = 'tmp-';
export const FAILED_PREFIX = 'failed-';
const LOCAL_PREFIX = 'local-';

export function toOutgoing(draft: DraftAttachment): OutgoingAttachment {
  const { localId, uri, name, mimeType, size, kind, width, height, uploadKey, attachment } = draft;
  const progress = attachment ? 1 : 0;
  return { localId, uri, name, mimeType, size, kind, width, height, uploadKey, progress, attachment };
}

export const missingUploads = ({ attachments }: OutgoingMessage) => attachments.filter(({ attachment }) => !attachment);

const weigh = ({ size }: OutgoingAttachment) => Math.max(1, size);
const shareOf = ({ attachment, progress }: OutgoingAttachment) => (attachment ? 1 : Math.min(1, Math.max(0, progress)));
const sum = (numbers: readonly number[]) => numbers.reduce((total, one) => total + one, 0);

/** How much of the files is there, from 0 to 1, each counted by its size; null when there is nothing to wait for. */
export function outgoingProgress(item: OutgoingMessage): number | null {
  if (item.status !== 'sending' || missingUploads(item).length === 0) return null;
  return sum(item.attachments.map((file) => weigh(file) * shareOf(file))) / sum(item.attachments.map(weigh));
}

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

/** The id in the outbox of a message that the thread shows. */
export const tempIdOf = (messageId: string) =>
  messageId.startsWith(FAILED_PREFIX) ? messageId.slice(FAILED_PREFIX.length) : messageId;

/** The thread with what is still on its way, which stands after all that the server has. */
export function mergeOutgoing(messages: Message[], outbox: readonly OutgoingMessage[]): Message[] {
  const waiting = outbox.filter(({ serverId }) => !serverId || !messages.some(({ id }) => id === serverId));
  if (waiting.length === 0) return messages;
  return [...messages, ...waiting.sort(bySentAt).map(outgoingToMessage)];
}

/** Makes every file go up once more, as new ones. */
export const forgetAttachmentIds = (item: OutgoingMessage, newKey: () => string): OutgoingMessage => ({
  ...item,
  attachments: item.attachments.map((file) => ({
    ...file,
    attachment: undefined,
    progress: 0,
    uploadKey: newKey(),
  })),
});
