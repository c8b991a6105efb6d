// Brings to the service what stands in the outbox. The messages of a conversation go out one after the other, so that
// they arrive as they were written: one that waits for the service holds back those behind it. Files are uploaded
// meanwhile, and hold back only their own message.

import { backoffDelay } from '#/api/live/backoff';
import { classifySendError, classifyUploadError, FILE_GONE, hasReply, type UploadFailure } from '#/files/failures';
import { rememberLocalPreview, type DraftsStore } from '../drafts/store';
import type { Message, MessageAttachment } from '../messages/types';
import type { Clock, OutboxDisk } from './keeping';
import {
  missingUploads,
  awaitsServer,
  heldBack,
  isReady,
  refused,
  resumed,
  withFailure,
  withFile,
  type OutgoingAttachment,
  type OutgoingMessage,
} from './outgoing';

export type OutboxServer = {
  upload: (
    conversationId: string,
    file: OutgoingAttachment,
    onProgress: (fraction: number) => void,
  ) => Promise<MessageAttachment>;
  send: (item: OutgoingMessage) => Promise<Message>;
};

/** What the outbox needs of the world around it. */
export type OutboxPorts = {
  store: DraftsStore;
  disk: OutboxDisk;
  server: OutboxServer;
  online: { isOnline: () => boolean; subscribe: (listener: (isOnline: boolean) => void) => void };
  clock: Clock;
  newKey: () => string;
  /** The service has a message. */
  onSent: (item: OutgoingMessage, message: Message) => void;
};

type Change = (item: OutgoingMessage) => OutgoingMessage;

/**
 * When the service fails on a message so often in a row, the message is at fault, and no longer holds back the others.
 */
const MOST_FAULTS = 5;

const isFault = (error: unknown) => hasReply(error) && error.status >= 500;

export function createSender({ store, disk, server, online, clock, newKey, onSent }: OutboxPorts) {
  const uploading = new Set<string>();
  const sending = new Set<string>();
  /** Messages of which nobody knows whether the service has them. */
  const unanswered = new Set<string>();
  /** How often in a row the service has failed on a message. */
  const faults = new Map<string, number>();
  let isStopped = false;
  let isTimerSet = false;
  let tries = 0;

  async function uploadFiles({ conversationId, tempId }: OutgoingMessage) {
    if (uploading.has(tempId)) return;
    uploading.add(tempId);
    const patch = (change: Change) => store.patchOutgoing(conversationId, tempId, change);
    // Looked up anew for each file: the message may have been dropped, or its person may have signed out.
    const nextFile = () => {
      const item = store.outbox(conversationId).find((one) => one.tempId === tempId);
      return item?.status === 'sending' ? missingUploads(item)[0] : undefined;
    };
    for (let file = nextFile(); file; file = nextFile()) {
      const { localId, uri, kind } = file;
      const patchFile = (fields: Partial<OutgoingAttachment>) => patch((item) => withFile(item, localId, fields));
      try {
        const attachment = await server.upload(conversationId, file, (progress) => patchFile({ progress }));
        if (isStopped) return;
        rememberLocalPreview(attachment.id, uri);
        patchFile({ attachment, progress: 1 });
        gotReply();
      } catch (error) {
        const place = hasReply(error) ? uri : await disk.find(tempId, file);
        if (isStopped) return;
        const failure = classifyUploadError(error, kind);
        if (place && place !== uri) patchFile({ uri: place });
        else patch((item) => withFailure(item, place ? failure : FILE_GONE));
        goOnAfter(failure);
      }
    }
    uploading.delete(tempId);
    void sendInTurn(conversationId);
  }

  async function sendInTurn(conversationId: string) {
    if (sending.has(conversationId)) return;
    sending.add(conversationId);
    const nextItem = () => store.outbox(conversationId).find(isReady);
    for (let item = nextItem(); item; item = nextItem()) {
      const { tempId } = item;
      const wasUnanswered = unanswered.delete(tempId);
      try {
        const message = await server.send(item);
        if (isStopped) return;
        store.patchOutgoing(conversationId, tempId, (now) => ({ ...now, serverId: message.id }));
        onSent(item, message);
        gotReply();
      } catch (error) {
        if (isStopped) return;
        // Another try will show. Under the same key, the message is stored only once.
        if (!hasReply(error) && !wasUnanswered) unanswered.add(tempId);
        else endTry(item, error);
      }
    }
    sending.delete(conversationId);
  }

  function endTry({ conversationId, tempId }: OutgoingMessage, error: unknown) {
    const failure = classifySendError(error);
    const inARow = isFault(error) ? (faults.get(tempId) ?? 0) + 1 : 0;
    faults.set(tempId, inARow);
    if (awaitsServer({ failure }) && inARow < MOST_FAULTS)
      store.setOutbox(conversationId, (now) => now.map((item) => heldBack(item, failure)));
    else store.patchOutgoing(conversationId, tempId, (now) => refused(now, error, newKey));
    goOnAfter(failure);
  }

  /** Takes up the messages that have waited for the service, and whatever else can go. */
  function resume() {
    const now = clock.now();
    for (const id of store.conversationIds()) {
      if (store.outbox(id).some(awaitsServer))
        store.setOutbox(id, (items) => items.map((item) => (awaitsServer(item) ? resumed(item, now) : item)));
      store.outbox(id).forEach((item) => void uploadFiles(item));
      void sendInTurn(id);
    }
  }

  /** Offline, the return of the connection starts the next try. Online, nothing but a timer can. */
  function tryLater() {
    if (isTimerSet || !online.isOnline()) return;
    isTimerSet = true;
    clock.after(backoffDelay(tries++, Math.random), () => {
      isTimerSet = false;
      if (!isStopped) resume();
    });
  }

  /** Any reply means that the service can be reached, so what waited for that goes out too. */
  function gotReply() {
    tries = 0;
    if (store.allOutbox().some(awaitsServer)) resume();
  }

  const goOnAfter = (failure: UploadFailure) => (awaitsServer({ failure }) ? tryLater() : gotReply());

  return {
    resume,
    stop: () => {
      isStopped = true;
    },
  };
}
