// Keeps the outbox on the device, as one text with the messages and a folder with the files of each, and takes up what
// the last run of the app has left there.

import { documents, type Folder } from '#/platform/files/folders';
import { sizeOf } from '#/platform/files/local-files';
import { storage } from '#/platform/storage/storage';
import { createTurns } from '#/platform/turns';
import type { DraftsStore } from '../drafts/store';
import {
  outboxSignature,
  orphanOutboxDirs,
  OUTBOX_FOLDER,
  outboxFileSegments,
  outboxFolderPath,
  parseOutbox,
  serializeOutbox,
  type OutboxOwner,
} from './document';
import type { OutgoingMessage, OutgoingAttachment } from './outgoing';

const OUTBOX_KEY = 'pelvan.messages.outbox';

/** What the outbox uses of the device. */
type Device = {
  storage: {
    get: (key: string) => Promise<string | null>;
    set: (key: string, value: string) => Promise<void>;
    remove: (key: string) => Promise<void>;
  };
  documents: Pick<Folder, 'find' | 'keep' | 'folders' | 'remove'>;
  sizeOf: (uri: string) => Promise<number>;
};

export type OutboxDisk = ReturnType<typeof createOutboxDisk>;

export function createOutboxDisk(device: Device) {
  /** A slow copy must not come back after its folder was cleared, nor an old text over a new one. */
  const inTurn = createTurns();
  /** For work that may fail: the next start of the app makes up for it. */
  const quietly = (work: () => Promise<void>) => inTurn(work).catch(() => {});

  /** Where a file can be read: as a rule where it was picked, else its copy. Null when both have gone. */
  async function find(tempId: string, file: OutgoingAttachment): Promise<string | null> {
    if ((await device.sizeOf(file.uri)) > 0) return file.uri;
    return device.documents.find(outboxFileSegments(tempId, file)).catch(() => file.uri);
  }

  return {
    find,

    /** Rejects when the device can't be read: that doesn't mean an empty outbox. */
    load: (owner: OutboxOwner, now: number) =>
      inTurn(async () => {
        const items = parseOutbox(await device.storage.get(OUTBOX_KEY), now, owner);
        for (const { tempId, attachments } of items)
          for (const file of attachments) file.uri = (await find(tempId, file)) ?? file.uri;
        return items;
      }),

    save: (items: readonly OutgoingMessage[], owner: OutboxOwner) =>
      inTurn(() => {
        const text = serializeOutbox(items, owner);
        return text ? device.storage.set(OUTBOX_KEY, text) : device.storage.remove(OUTBOX_KEY);
      }),

    /** Copies a message's files to where the system doesn't clean up. */
    keepFiles: ({ tempId, attachments }: OutgoingMessage) =>
      quietly(async () => {
        for (const file of attachments)
          await device.documents.keep(outboxFileSegments(tempId, file), file.uri).catch(() => {});
      }),

    deleteFiles: (tempId: string) => quietly(() => device.documents.remove(outboxFolderPath(tempId))),

    /** Deletes the files of all but these messages. */
    prune: (tempIds: readonly string[]) =>
      quietly(async () => {
        for (const name of orphanOutboxDirs(await device.documents.folders([OUTBOX_FOLDER]), tempIds))
          await device.documents.remove([OUTBOX_FOLDER, name]);
      }),

    clear: () =>
      quietly(async () => {
        await device.storage.remove(OUTBOX_KEY);
        await device.documents.remove([OUTBOX_FOLDER]);
      }),
  };
}

export const outboxDisk = createOutboxDisk({ storage, documents, sizeOf });

/** Deletes the messages that still wait on the device to be sent, and their files. Never fails. */
export const clearOutboxStorage = outboxDisk.clear;

const AGAIN_MS = 2000;

export type Clock = { now: () => number; after: (ms: number, run: () => void) => void };

type Ports = { store: DraftsStore; disk: OutboxDisk; clock: Clock; onLoaded: () => void };

/** Stores the outbox whenever it changes, once what the last run has left is in it. */
export function createKeeper({ store, disk, clock, onLoaded }: Ports) {
  let stay: { owner: OutboxOwner; isLoaded: boolean } | null = null;
  let saved = '';

  function save() {
    const items = store.allOutbox();
    const signature = outboxSignature(items);
    // Before it was read, the stored outbox must not be overwritten.
    if (!stay?.isLoaded || signature === saved) return;
    saved = signature;
    disk.save(items, stay.owner).catch(() => {
      saved = '';
      clock.after(AGAIN_MS, save);
    });
  }

  /** What was left goes before what has been written since. */
  function add(left: readonly OutgoingMessage[]) {
    const known = new Set(store.allOutbox().map(({ tempId }) => tempId));
    for (const id of new Set(left.map(({ conversationId }) => conversationId))) {
      const before = left.filter(({ conversationId, tempId }) => conversationId === id && !known.has(tempId));
      store.setOutbox(id, (now) => [...before, ...now]);
    }
  }

  async function load(mine: NonNullable<typeof stay>) {
    let left: OutgoingMessage[];
    try {
      left = await disk.load(mine.owner, clock.now());
    } catch {
      clock.after(AGAIN_MS, () => stay === mine && void load(mine));
      return;
    }
    if (stay !== mine) return;
    add(left);
    mine.isLoaded = true;
    save();
    void disk.prune(store.allOutbox().map(({ tempId }) => tempId));
    onLoaded();
  }

  store.subscribe(save);

  return {
    /** Resolves after the first try to read what is stored. If that fails, more tries follow. */
    async hydrate(owner: OutboxOwner) {
      if (stay?.owner.uid === owner.uid && stay.owner.tid === owner.tid) return;
      stay = { owner, isLoaded: false };
      saved = '';
      await load(stay);
    },
    forget() {
      stay = null;
      saved = '';
    },
  };
}
