// What becomes of a message after a try to send it or one of its files.

import { classifySendError, isAttachmentIdInvalid, type UploadFailure } from '#/files/failures';
import { EXPIRED_FAILURE, isStale } from './document';
import { forgetAttachmentIds, missingUploads } from './model';
import type { OutgoingAttachment, OutgoingMessage } from './types';

/** Nothing but the message itself is left to send. */
export const isReady = (item: OutgoingMessage) =>
  item.status === 'sending' && !item.serverId && missingUploads(item).length === 0;

/** Goes out by itself as soon as the server can be reached, and is well again. */
export const awaitsServer = ({ failure }: Pick<OutgoingMessage, 'failure'>) => failure?.kind === 'network';

export const withFailure = (item: OutgoingMessage, failure: UploadFailure): OutgoingMessage => ({
  ...item,
  status: 'failed',
  failure,
});

/** What stands behind a message that waits does so too: if it got through, the two would change places. */
export const heldBack = (item: OutgoingMessage, failure: UploadFailure) =>
  isReady(item) ? withFailure(item, failure) : item;

/** As at the first try, unless it has waited for too long. */
export const resumed = (item: OutgoingMessage, now: number): OutgoingMessage =>
  isStale(item, now) ? withFailure(item, EXPIRED_FAILURE) : { ...item, status: 'sending', failure: undefined };

/** Files that the school no longer takes all go up again. */
export const refused = (item: OutgoingMessage, failure: unknown, newKey: () => string) =>
  withFailure(isAttachmentIdInvalid(failure) ? forgetAttachmentIds(item, newKey) : item, classifySendError(failure));

export const withFile = (item: OutgoingMessage, localId: string, fields: Partial<OutgoingAttachment>) => ({
  ...item,
  attachments: item.attachments.map((file) => (file.localId === localId ? { ...file, ...fields } : file)),
});
