// What the outbox needs of the world around it. outbox.ts has the app's own; a test can end them between any two steps.

import type { DraftsStore } from '../drafts/store';
import type { Message, MessageAttachment } from '../messages/types';
import type { OutboxDisk } from './disk';
import type { OutgoingAttachment, OutgoingMessage } from './types';

export type OutboxServer = {
  upload: (
    conversationId: string,
    file: OutgoingAttachment,
    onProgress: (fraction: number) => void,
  ) => Promise<MessageAttachment>;
  send: (item: OutgoingMessage) => Promise<Message>;
};

export type OutboxPorts = {
  store: DraftsStore;
  disk: OutboxDisk;
  server: OutboxServer;
  online: { isOnline: () => boolean; subscribe: (listener: (isOnline: boolean) => void) => void };
  clock: { now: () => number; after: (ms: number, run: () => void) => void };
  newKey: () => string;
  /** The server has a message. */
  onSent: (item: OutgoingMessage, message: Message) => void;
};
