// The outbox as the device keeps it between two starts of the app: one text, of one person in one school.

import { isRecord } from '#/api/problems';
import { safeFileName } from '#/platform/files/file-name';
import { EXPIRED_FAILURE, isStale, RESTORED_FAILURE, type OutgoingAttachment, type OutgoingMessage } from './outgoing';

const OUTBOX_VERSION = 1;
export const OUTBOX_FOLDER = 'outbox';

export type OutboxOwner = { uid: string; tid: string };

/** What the service has is no longer kept. */
const stillToSend = (items: readonly OutgoingMessage[]) => items.filter(({ serverId }) => !serverId);

const settled = (file: OutgoingAttachment) => ({ ...file, progress: file.attachment ? 1 : 0 });

/** Null when there is nothing to keep. */
export function serializeOutbox(items: readonly OutgoingMessage[], owner: OutboxOwner): string | null {
  const stored = stillToSend(items).map((item) => ({ ...item, attachments: item.attachments.map(settled), ...owner }));
  return stored.length > 0 ? JSON.stringify({ v: OUTBOX_VERSION, items: stored }) : null;
}

const hasTexts = (value: unknown, ...names: string[]) =>
  isRecord(value) && names.every((name) => typeof value[name] === 'string');

type StoredItem = OutgoingMessage & OutboxOwner;

const isStoredItem = (item: unknown): item is StoredItem =>
  hasTexts(item, 'tempId', 'conversationId', 'body', 'sentAt', 'messageKey', 'uid', 'tid') &&
  Array.isArray((item as StoredItem).attachments) &&
  (item as StoredItem).attachments.every((file) => hasTexts(file, 'uri', 'localId', 'uploadKey'));

/** What a person left in a school. Nobody knows whether the last run still got it out, so all of it waits again. */
export function parseOutbox(text: string | null, now: number, { uid, tid }: OutboxOwner): OutgoingMessage[] {
  let document: unknown;
  try {
    document = JSON.parse(text || 'null');
  } catch {
    return [];
  }
  if (!isRecord(document) || document.v !== OUTBOX_VERSION || !Array.isArray(document.items)) return [];
  return document.items
    .filter(isStoredItem)
    .filter((item) => item.uid === uid && item.tid === tid)
    .map((item) => ({
      ...item,
      attachments: item.attachments.map(settled),
      status: 'failed',
      failure: isStale(item, now) ? EXPIRED_FAILURE : RESTORED_FAILURE,
    }));
}

/** Changes only when the stored text must change: not with the progress of files. */
export const outboxSignature = (items: readonly OutgoingMessage[]) =>
  JSON.stringify(
    stillToSend(items).map(({ tempId, status, attachments }) => [
      tempId,
      status,
      attachments.map(({ uri, attachment }) => [uri, attachment?.id ?? null]),
    ]),
  );

/** Where the files of a message lie among the app's documents. */
export const outboxFolderPath = (tempId: string) => [OUTBOX_FOLDER, safeFileName(tempId)];

export const outboxFileSegments = (tempId: string, { localId, name }: Pick<OutgoingAttachment, 'localId' | 'name'>) => [
  ...outboxFolderPath(tempId),
  `${safeFileName(localId)}-${safeFileName(name)}`,
];

export const isOutboxUri = (uri: string) => uri.includes(`/${OUTBOX_FOLDER}/`);

/** Folders that belong to no message. */
export function orphanOutboxDirs(names: readonly string[], tempIds: readonly string[]): string[] {
  const known = new Set(tempIds.map(safeFileName));
  return names.filter((name) => !known.has(name));
}
