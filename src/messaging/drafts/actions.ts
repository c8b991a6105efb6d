// Puts files into the composer of a conversation. Each is uploaded at once, so that most are there when the message is
// sent.

import { onlineManager } from '@tanstack/react-query';
import { currentStay } from '#/api/stay';
import { createStore, useStore } from '#/api/store';
import { classifyUploadError } from '#/files/failures';
import { FILES_LOST, onFilesLost } from '#/files/lost';
import { takeRecoveredPhotos, pickFailure, pickFrom, type PendingPick, type PickSource } from '#/files/pick';
import type { PickedFile } from '#/files/picked-file';
import { createUploadQueue } from '#/files/queue';
import { uploadAttachment } from '../attachments/queries';
import { MAX_ATTACHMENTS, takeWithinLimit, tooManyText, validateAttachment } from '../attachments/rules';
import type { MessageAttachment } from '../messages/types';
import type { OutgoingMessage } from '../outbox/outgoing';
import { draftsOf, newDraft } from './rules';
import { rememberLocalPreview, attachmentStore, placeOf, type DraftAttachment } from './store';

const newQueue = (conversationId: string) =>
  createUploadQueue<DraftAttachment, MessageAttachment, string>({
    files: {
      get: () => attachmentStore.drafts(conversationId),
      set: (next) => attachmentStore.setDrafts(conversationId, typeof next === 'function' ? next : () => next),
    },
    check: (prepared) => validateAttachment(prepared)?.message ?? null,
    prepared: ({ width, height, size }, picked) => ({
      width,
      height,
      originalSize: size < picked.size ? picked.size : undefined,
    }),
    send: ({ uri, name, mimeType }, options) =>
      uploadAttachment(conversationId, { ...options, file: { uri, name, mimeType } }),
    sent: (attachment, { uri }) => {
      rememberLocalPreview(attachment.id, uri);
      return { attachment };
    },
    failed: (failure, { kind }) => classifyUploadError(failure, kind),
  });

const queues = new Map<string, ReturnType<typeof newQueue>>();

function queueOf(conversationId: string) {
  const queue = queues.get(conversationId) ?? newQueue(conversationId);
  queues.set(conversationId, queue);
  return queue;
}

const picks = createStore<readonly PendingPick[]>([]);

attachmentStore.onReset(() => {
  picks.set([]);
  queues.forEach(({ cancelAll }) => cancelAll());
  queues.clear();
});

onlineManager.subscribe((isOnline) => {
  if (!isOnline) return;
  for (const id of attachmentStore.conversationIds())
    for (const { localId, failure } of attachmentStore.drafts(id))
      if (failure?.kind === 'network') retryDraft(id, localId);
});

const cameraScope = (conversationId: string) => `messages:${conversationId}`;

/** Whether files were picked that aren't there yet: a message sent now would go without them. */
export const useIsPicking = (conversationId: string) =>
  useStore(picks).some(({ scope }) => scope === cameraScope(conversationId));

const remainingSlots = (conversationId: string) =>
  Math.max(0, MAX_ATTACHMENTS - attachmentStore.drafts(conversationId).length);

export const retryDraft = (conversationId: string, localId: string) => void queueOf(conversationId).retry(localId);
export const removeDraft = (conversationId: string, localId: string) => queueOf(conversationId).remove(localId);

/** Opens a picker and adds what was chosen. Never fails: the composer says what went wrong. */
export async function pickInto(conversationId: string, source: PickSource): Promise<void> {
  const slots = remainingSlots(conversationId);
  attachmentStore.setNotice(conversationId, slots < 1 ? { text: tooManyText(MAX_ATTACHMENTS) } : null);
  if (slots < 1) return;
  const stay = currentStay();
  try {
    const picked = await pickFrom(source, slots, cameraScope(conversationId), picks);
    if (!stay.aborted) await addPicked(conversationId, picked);
  } catch (failure) {
    if (!stay.aborted) attachmentStore.setNotice(conversationId, pickFailure(failure));
  }
}

/** One after the other: a phone has room for one large picture at a time. */
export async function addPicked(conversationId: string, picked: readonly PickedFile[]): Promise<void> {
  const stay = currentStay();
  const { accepted, error } = takeWithinLimit(attachmentStore.drafts(conversationId).length, picked);
  attachmentStore.setDrafts(conversationId, (drafts) => [...drafts, ...accepted.map((file) => newDraft(file))]);
  let problem = error?.message;
  for (const file of accepted) problem = (await queueOf(conversationId).take(file)) ?? problem;
  if (problem && !stay.aborted) attachmentStore.setNotice(conversationId, { text: problem });
}

/** Puts a message that was refused into the composer again, before what stands there. */
export function putBack(item: OutgoingMessage): void {
  const { conversationId: id, body } = item;
  attachmentStore.setText(id, [body, attachmentStore.text(id)].filter(Boolean).join('\n'));
  const { accepted, error } = takeWithinLimit(attachmentStore.drafts(id).length, draftsOf(item));
  attachmentStore.setDrafts(id, (drafts) => [...accepted, ...drafts]);
  if (error) attachmentStore.setNotice(id, { text: error.message });
}

export const tellLostFiles = (conversationId: string) =>
  onFilesLost(
    placeOf(conversationId),
    () => attachmentStore.drafts(conversationId).length > 0,
    () => attachmentStore.setNotice(conversationId, { text: FILES_LOST }),
  );

/** Picks up a photo that was taken while the system had ended the app behind the camera. */
export async function restorePendingCamera(conversationId: string): Promise<void> {
  const photos = await takeRecoveredPhotos(cameraScope(conversationId));
  if (photos.length > 0) await addPicked(conversationId, photos);
}
