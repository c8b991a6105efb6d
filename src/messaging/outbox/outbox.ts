// The app's own outbox.

import { hashKey, onlineManager, focusManager } from '@tanstack/react-query';
import { queryClient } from '#/api/cache';
import { newIdempotencyKey } from '#/api/client';
import { finishing, currentStay } from '#/api/stay';
import { uploadWith } from '#/files/upload';
import { showNotice, tellNotice } from '#/ui/notices';
import { uploadAttachment } from '../attachments/api';
import { appendMessage } from '../cache';
import { getConversation } from '../conversations/api';
import { conversationTitle } from '../conversations/rules';
import type { Conversation } from '../conversations/types';
import { attachmentStore } from '../drafts/store';
import { CONVERSATIONS_KEY, messagesKey, detailKey, listKey } from '../keys';
import { sendMessageWithAttachments } from '../messages/api';
import type { OutboxOwner } from './document';
import { createOutbox } from './engine';
import { isWatched, onRefused } from './refusals';
import { outboxDisk } from './storage';
import type { OutgoingMessage } from './types';

const NOT_SENT = { title: 'Nie wysłano wiadomości', tone: 'error' } as const;

const foreground = () =>
  new Promise<void>((resolve) => {
    if (focusManager.isFocused()) return resolve();
    const stop = focusManager.subscribe((isFocused) => {
      if (!isFocused) return;
      stop();
      resolve();
    });
  });

async function titleOf(id: string, myId: string | undefined): Promise<string> {
  const conversation =
    queryClient.getQueryData<Conversation[]>(listKey)?.find((one) => one.id === id) ??
    (await queryClient.fetchQuery<Conversation>({
      queryKey: detailKey(id),
      queryFn: () => getConversation(id),
      staleTime: Infinity,
    }));
  return conversationTitle(conversation, myId, () => undefined);
}

/** Tells a person of their messages that were refused, or have waited for too long. */
async function tellRefused(items: readonly OutgoingMessage[], myId: string | undefined): Promise<void> {
  const stay = currentStay();
  await foreground();
  const here = items.find(({ conversationId }) => isWatched(conversationId));
  const elsewhere = items.filter(({ conversationId }) => !isWatched(conversationId));
  const ids = [...new Set(elsewhere.map(({ conversationId }) => conversationId))];
  const titles = await Promise.all(ids.map((id) => titleOf(id, myId).catch(() => '')));
  if (stay.aborted) return;
  if (here) tellNotice({ ...NOT_SENT, body: here.failure?.message });
  if (ids.length > 0) showNotice({ ...NOT_SENT, body: titles.filter(Boolean).join(', ') });
}

const { hydrate, sentBefore, ...actions } = createOutbox({
  store: attachmentStore,
  disk: outboxDisk,
  server: {
    upload: (conversationId, { uri, name, mimeType, uploadKey: idempotencyKey }, report) => {
      const file = { uri, name, mimeType };
      return uploadWith((onProgress) => uploadAttachment(conversationId, { file, onProgress, idempotencyKey }), report);
    },
    send: ({ conversationId, messageKey, attachments, ...message }) => {
      const attachmentIds = attachments.flatMap(({ attachment }) => attachment?.id ?? []);
      return finishing(sendMessageWithAttachments(conversationId, { ...message, attachmentIds }, messageKey));
    },
  },
  online: onlineManager,
  clock: { now: Date.now, after: (ms, run) => void setTimeout(run, ms) },
  newKey: newIdempotencyKey,
  onSent: (_, message) => {
    appendMessage(queryClient, message);
    void queryClient.invalidateQueries({ queryKey: CONVERSATIONS_KEY });
  },
});

let myId: string | undefined;

/** Takes up the unsent messages that one person left in one school. */
export const hydrateOutbox = (owner: OutboxOwner) => {
  myId = owner.uid;
  return hydrate(owner);
};

onRefused(attachmentStore, (items) => {
  void tellRefused(items, myId);
  // What is refused now was possible when it was written: the conversation may have been closed since.
  void queryClient.invalidateQueries({ queryKey: CONVERSATIONS_KEY });
});

/** For each conversation that is being read: what to do once its messages have come. */
const reads = new Map<string, () => void>();

queryClient.getQueryCache().subscribe((event) => {
  if (event.type !== 'updated') return;
  const { query, action } = event;
  const read = attachmentStore.conversationIds().find((id) => hashKey(messagesKey(id)) === query.queryHash);
  if (!read) return;
  if (action.type === 'fetch') reads.set(read, sentBefore(read));
  if (action.type === 'success' && !action.manual) reads.get(read)?.();
});

export const useOutboxActions = () => actions;
