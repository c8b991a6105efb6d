// What can be sent with a message, what stays in the composer, and how each file there is told.

import type { PickedFile } from '#/files/picked-file';
import { fileTypeLabel, formatBytes } from '#/files/texts';
import { isFileBusy, newQueuedFile } from '#/files/upload';
import { RESTORED_FAILURE, type OutgoingAttachment, type OutgoingMessage } from '../outbox/outgoing';
import type { DraftAttachment } from './store';

export function newDraft(picked: PickedFile, uploadKey?: string): DraftAttachment {
  const { kind, width, height } = picked;
  return {
    ...newQueuedFile(picked, uploadKey),
    kind,
    width,
    height,
    status: kind === 'IMAGE' ? 'preparing' : 'uploading',
  };
}

/** The form in which a file leaves with its message. */
export function toOutgoing(draft: DraftAttachment): OutgoingAttachment {
  const { localId, uri, name, mimeType, size, kind, width, height, uploadKey, attachment } = draft;
  const progress = attachment ? 1 : 0;
  return { localId, uri, name, mimeType, size, kind, width, height, uploadKey, progress, attachment };
}

/** The files of a refused message, to be sent again. Those that the service already has are not uploaded twice. */
export const draftsOf = ({ attachments, failure }: OutgoingMessage): DraftAttachment[] => {
  const refused = attachments.find(({ attachment }) => !attachment);
  return attachments.map((file) => {
    if (file.attachment) return { ...file, status: 'done' };
    return { ...file, status: 'error', failure: file === refused ? failure : RESTORED_FAILURE };
  });
};

const percentOf = ({ progress }: DraftAttachment) => `${Math.round(progress * 100)} %`;

function sizeText({ kind, size, originalSize = 0, name, mimeType }: DraftAttachment): string {
  if (kind === 'FILE') return `${fileTypeLabel(name, mimeType)} · ${formatBytes(size)}`;
  return originalSize > size ? `${formatBytes(originalSize)} → ${formatBytes(size)}` : formatBytes(size);
}

export function chipMeta(draft: DraftAttachment): string {
  switch (draft.status) {
    case 'preparing':
      return 'Przygotowanie…';
    case 'uploading':
      return `Wysyłanie · ${percentOf(draft)}`;
    case 'error':
      return 'Nie wysłano';
    case 'done':
      return sizeText(draft);
  }
}

function spokenState(draft: DraftAttachment): string {
  switch (draft.status) {
    case 'preparing':
      return 'przygotowanie';
    case 'uploading':
      return `wysyłanie ${percentOf(draft)}`;
    case 'error':
      return `nie wysłano. ${draft.failure?.message ?? ''}`.trim();
    case 'done':
      return `gotowe, ${sizeText(draft)}`;
  }
}

export const chipAccessibilityLabel = (draft: DraftAttachment) =>
  `${draft.kind === 'IMAGE' ? 'Zdjęcie' : 'Plik'} ${draft.name}, ${spokenState(draft)}`;

/** Failed files alone can't be sent: they wait for another try, or go along with a text. */
export const canSend = (text: string, drafts: readonly DraftAttachment[]) =>
  !drafts.some(isFileBusy) && (text.trim() !== '' || drafts.some(({ status }) => status === 'done'));

const goesAlong = ({ status, failure }: DraftAttachment) =>
  status === 'done' || (status === 'error' && failure?.includeOnSend === true);

/** Which files go with the message, and which stay with their error. What failed offline goes: it is uploaded again. */
export const planSend = (drafts: readonly DraftAttachment[]) => ({
  send: drafts.filter(goesAlong),
  keep: drafts.filter((draft) => !goesAlong(draft)),
});

/** The school has no room for files. */
export const storageBlocked = (drafts: readonly DraftAttachment[], outbox: readonly OutgoingMessage[]) =>
  drafts.some(({ failure }) => failure?.kind === 'storage') ||
  outbox.some(({ status, failure }) => status === 'failed' && failure?.kind === 'storage');

/** Why the last file was refused. A full school has a banner, and what failed offline is tried again by itself. */
export function draftNotice(drafts: readonly DraftAttachment[]): string | null {
  const refused = drafts.filter(
    ({ status, failure }) => status === 'error' && failure && failure.kind !== 'storage' && failure.kind !== 'network',
  );
  return refused.at(-1)?.failure?.message ?? null;
}
