// The outbox on the device: one text with the messages, and a folder with the files of each.

import type { Folder } from '#/platform/files/folders';
import { createTurns } from '#/platform/turns';
import {
  orphanOutboxDirs,
  OUTBOX_FOLDER,
  outboxFilePath,
  outboxFolderPath,
  parseOutbox,
  serializeOutbox,
  type OutboxOwner,
} from './document';
import type { OutgoingAttachment, OutgoingMessage } from './types';

const OUTBOX_KEY = 'pelvan.messages.outbox';

type Storage = {
  get: (key: string) => Promise<string | null>;
  set: (key: string, value: string) => Promise<void>;
  remove: (key: string) => Promise<void>;
};
type Documents = Pick<Folder, 'find' | 'keep' | 'folders' | 'remove'>;

type SizeOf = (uri: string) => Promise<number>;

export type OutboxDisk = ReturnType<typeof createOutboxDisk>;

export function createOutboxDisk(storage: Storage, documents: Documents, sizeOf: SizeOf) {
  /** A slow copy must not come back after its folder was cleared, nor an old text over a new one. */
  const inTurn = createTurns();
  /** For what the next start of the app makes good. */
  const quietly = (work: () => Promise<void>) => inTurn(work).catch(() => {});

  /** Where a file can be read: as a rule where it was picked, else its copy. Null when both have gone. */
  async function find(tempId: string, file: OutgoingAttachment): Promise<string | null> {
    if ((await sizeOf(file.uri)) > 0) return file.uri;
    return documents.find(outboxFilePath(tempId, file)).catch(() => file.uri);
  }

  return {
    find,

    /** Fails when the device can't be read: that is no empty outbox. */
    load: (owner: OutboxOwner, now: number) =>
      inTurn(async () => {
        const items = parseOutbox(await storage.get(OUTBOX_KEY), now, owner);
        for (const { tempId, attachments } of items)
          for (const file of attachments) file.uri = (await find(tempId, file)) ?? file.uri;
        return items;
      }),

    save: (items: readonly OutgoingMessage[], owner: OutboxOwner) =>
      inTurn(() => {
        const text = serializeOutbox(items, owner);
        return text ? storage.set(OUTBOX_KEY, text) : storage.remove(OUTBOX_KEY);
      }),

    /** Copies a message's files to where the system doesn't clean up. */
    keepFiles: ({ tempId, attachments }: OutgoingMessage) =>
      quietly(async () => {
        for (const file of attachments) await documents.keep(outboxFilePath(tempId, file), file.uri).catch(() => {});
      }),

    deleteFiles: (tempId: string) => quietly(() => documents.remove(outboxFolderPath(tempId))),

    /** Deletes the files of all but these messages. */
    prune: (tempIds: readonly string[]) =>
      quietly(async () => {
        for (const name of orphanOutboxDirs(await documents.folders([OUTBOX_FOLDER]), tempIds))
          await documents.remove([OUTBOX_FOLDER, name]);
      }),

    clear: () =>
      quietly(async () => {
        await storage.remove(OUTBOX_KEY);
        await documents.remove([OUTBOX_FOLDER]);
      }),
  };
}
