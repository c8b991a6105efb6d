// Every message that a person sends stands in the outbox until the service has it, whatever happens in between.

import { hashKey, onlineManager } from '@tanstack/react-query';
import { queryClient } from '#/api/cache';
import { newIdempotencyKey } from '#/api/client';
import { holdReads, readJointly } from '#/api/joint-read';
import { ROOT } from '#/api/keys';
import { finishing } from '#/api/stay';
import { uploadWith } from '#/files/upload';
import { uploadAttachment } from '../attachments/queries';
import { toOutgoing } from '../drafts/rules';
import { attachmentStore, forgetLocalPreview, localPreviewOf, type DraftAttachment } from '../drafts/store';
import { CONVERSATIONS_KEY, messagesKey } from '../keys';
import { appendMessage, sendMessageWithAttachments } from '../messages/queries';
import { isOutboxUri, type OutboxOwner } from './document';
import { outboxDisk, createKeeper } from './keeping';
import { TEMP_PREFIX, type OutgoingMessage } from './outgoing';
import { onRefused, tellRefused, type Writer } from './refusals';
import { createSender, type OutboxPorts } from './sending';

/** The thread takes a moment to draw the service's own message in place of this one. */
const SENT_STAYS_MS = 250;

type Outgoing = {
  conversationId: string;
  body: string;
  sessionId?: string | null;
  attachments: readonly DraftAttachment[];
};

export function createOutbox(ports: OutboxPorts) {
  const { store, disk, online, clock, newKey } = ports;

  /** Takes a message out to be written anew. Its files stay on the device until the next start. */
  const takeBack = (conversationId: string, tempId: string) => {
    const item = store.outbox(conversationId).find((one) => one.tempId === tempId);
    store.setOutbox(conversationId, (now) => now.filter((one) => one !== item));
    return item;
  };

  const drop = (conversationId: string, tempId: string) => {
    const item = takeBack(conversationId, tempId);
    for (const { attachment } of item?.attachments ?? [])
      if (attachment && isOutboxUri(localPreviewOf(attachment.id) ?? '')) forgetLocalPreview(attachment.id);
    void disk.deleteFiles(tempId);
  };

  /**
   * Call it before a conversation is fetched, and what it returns once that has come. By then the thread has the
   * service's own of all messages that were sent before, so they leave the outbox.
   */
  const sentBefore = (conversationId: string) => {
    const sent = store.outbox(conversationId).filter(({ serverId }) => serverId);
    return () => {
      if (sent.length > 0) clock.after(SENT_STAYS_MS, () => sent.forEach(({ tempId }) => drop(conversationId, tempId)));
    };
  };

  let sender = createSender(ports);

  /** What the last run left goes first, so everything waits until that is read. */
  let ready = Promise.resolve();
  const go = () => void ready.then(() => sender.resume());

  const goWhenOnline = (isOnline: boolean) => {
    if (isOnline) go();
  };
  const keeper = createKeeper({ ...ports, onLoaded: () => goWhenOnline(online.isOnline()) });

  online.subscribe(goWhenOnline);
  store.onReset(() => {
    sender.stop();
    sender = createSender(ports);
    keeper.forget();
  });

  /** Takes up the messages that a person left in a school. */
  const hydrate = (owner: OutboxOwner) => {
    ready = keeper.hydrate(owner);
    return ready;
  };

  const send = ({ conversationId, body, sessionId = null, attachments }: Outgoing) => {
    const item: OutgoingMessage = {
      tempId: TEMP_PREFIX + newKey(),
      conversationId,
      body,
      sessionId,
      sentAt: new Date(clock.now()).toISOString(),
      messageKey: newKey(),
      attachments: attachments.map(toOutgoing),
      status: 'sending',
    };
    store.setOutbox(conversationId, (now) => [...now, item]);
    if (attachments.length > 0) void disk.keepFiles(item);
    go();
  };

  const retry = (conversationId: string, tempId: string) => {
    store.patchOutgoing(conversationId, tempId, (item) => ({ ...item, status: 'sending', failure: undefined }));
    go();
  };

  return { hydrate, send, retry, takeBack, drop, sentBefore };
}

/** The app's own outbox, with the real service, device and clock. */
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
      const sent = sendMessageWithAttachments(conversationId, { ...message, attachmentIds }, messageKey);
      return finishing(holdReads(ROOT.conversations, sent));
    },
  },
  online: onlineManager,
  clock: { now: Date.now, after: (ms, run) => void setTimeout(run, ms) },
  newKey: newIdempotencyKey,
  onSent: (_, message) => {
    appendMessage(queryClient, message);
    readJointly(ROOT.conversations, () => void queryClient.invalidateQueries({ queryKey: CONVERSATIONS_KEY }));
  },
});

let writer: Writer | undefined;

/** Takes up the unsent messages that one person left in one school; `open` leads to a screen as soon as one can show. */
export const hydrateOutbox = (owner: OutboxOwner, open: Writer['open']) => {
  writer = { uid: owner.uid, open };
  return hydrate(owner);
};

onRefused(attachmentStore, (items) => {
  void tellRefused(queryClient, items, writer);
  // What is refused now was possible when it was written: the conversation may have been closed since.
  void queryClient.invalidateQueries({ queryKey: CONVERSATIONS_KEY });
});

/** For each conversation that is being read: what to do once its messages have come. */
const reads = new Map<string, () => void>();

queryClient.getQueryCache().subscribe((event) => {
  if (event.type !== 'updated') return;
  const { query, action } = event;
  const conversationId = attachmentStore.conversationIds().find((id) => hashKey(messagesKey(id)) === query.queryHash);
  if (!conversationId) return;
  if (action.type === 'fetch') reads.set(conversationId, sentBefore(conversationId));
  if (action.type === 'success' && !action.manual) reads.get(conversationId)?.();
});

export const useOutboxActions = () => actions;
