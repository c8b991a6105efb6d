// A phone and a school around an outbox, in which nothing happens by itself: each thing that the outbox waits for is a
// step that the test lets pass, in any order, or never, as when the system ends the app.

import { ApiError } from '#/api/problems';
import { createDraftsStore, type DraftAttachment } from '../drafts/store';
import type { Message, MessageAttachment } from '../messages/types';
import { createOutboxDisk } from './keeping';
import { createOutbox } from './outbox';
import type { OutboxServer } from './sending';

export const OWNER = { uid: 'zofia', tid: 'sowa' };

/** The same numbers for the same seed. */
function randomOf(seed: number) {
  let state = seed + 1;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

const addressOf = (path: readonly string[]) => `file:///${path.join('/')}`;
const noReply = () => new TypeError('Network request failed');

/** A message may be overtaken once the school has failed on it more often than this in a row. */
const MOST_FAULTS = 4;

/** What came under the same key before is kept, and given again. */
function once<T>(stored: Map<string, T>, key: string, create: () => T): T {
  const known = stored.get(key) ?? create();
  stored.set(key, known);
  return known;
}

const settle = () => new Promise(setImmediate);

export function createWorld(seed = 0) {
  const random = randomOf(seed);
  const texts = new Map<string, string>();
  const files = new Set<string>();
  const online = new Set<(isOnline: boolean) => void>();
  /** What the school has, each under the key that it came with. */
  const uploads = new Map<string, MessageAttachment>();
  const messages = new Map<string, Message>();
  /** The messages of which the app was told that they arrived. */
  const heard: string[] = [];
  /** How often things go wrong, from 0 to 1. */
  const faults = { write: 0, read: 0, request: 0, trouble: 0 };
  /** How often in a row the school has failed on each thing. */
  const troubles = new Map<string, number>();
  /** How long the app has wanted to wait, each time that it did. */
  const waits: number[] = [];
  let steps: (() => void)[] = [];
  let isOnline = true;
  let keys = 0;
  let time = Date.parse('2027-03-01T12:00:00Z');

  const step = () => new Promise<void>((resolve) => steps.push(resolve));
  /** Two steps: between them it is done, but nobody knows. */
  async function slowly<T>(work: () => T, fault: keyof typeof faults, failure = () => new Error('Disk')): Promise<T> {
    await step();
    if (random() < faults[fault]) throw failure();
    const result = work();
    await step();
    if (fault === 'request' && random() < faults.request) throw failure();
    return result;
  }

  /** The school is there, but not well. It may have stored what it fails on. */
  function inTrouble<T>(key: string, work: () => T): T {
    const before = troubles.get(key) ?? 0;
    troubles.set(key, 0);
    if (random() >= faults.trouble || before === MOST_FAULTS) return work();
    if (random() < 0.3) throw new ApiError('', 429);
    troubles.set(key, before + 1);
    if (random() < 0.5) work();
    throw new ApiError('', 502);
  }

  const request = <T>(key: string, work: () => T) =>
    slowly(
      () => {
        if (!isOnline) throw noReply();
        return inTrouble(key, work);
      },
      'request',
      noReply,
    );

  const server: OutboxServer = {
    upload: (_, file) => {
      if (!files.has(file.uri)) return Promise.reject(noReply());
      return request(file.uploadKey, () =>
        once(uploads, file.uploadKey, () => ({ id: `file-${uploads.size}`, fileName: file.name }) as MessageAttachment),
      );
    },
    send: ({ messageKey, body, conversationId, attachments }) =>
      request(messageKey, () => {
        const ids = attachments.map(({ attachment }) => attachment!);
        return once(
          messages,
          messageKey,
          () => ({ id: `sent-${messages.size}`, conversationId, body, attachments: ids }) as Message,
        );
      }),
  };

  const disk = () =>
    createOutboxDisk({
      storage: {
        get: (key) => slowly(() => texts.get(key) ?? null, 'read'),
        set: (key, value) => slowly(() => void texts.set(key, value), 'write'),
        remove: (key) => slowly(() => void texts.delete(key), 'write'),
      },
      documents: {
        keep: (path, uri) =>
          slowly(() => {
            if (!files.has(uri)) throw new Error('No such file');
            files.add(addressOf(path));
            return addressOf(path);
          }, 'write'),
        remove: (path) =>
          slowly(() => {
            for (const uri of files) if (`${uri}/`.startsWith(`${addressOf(path)}/`)) files.delete(uri);
          }, 'write'),
        folders: () =>
          slowly(() => [...new Set([...files].flatMap((uri) => /\/outbox\/([^/]+)/.exec(uri)?.[1] ?? []))], 'read'),
        find: (path) => slowly(() => (files.has(addressOf(path)) ? addressOf(path) : null), 'read'),
      },
      sizeOf: (uri) => slowly(() => Number(files.has(uri)), 'read').catch(() => 0),
    });

  return {
    random,
    faults,
    files,
    texts,
    uploads,
    messages,
    heard,
    waits,
    server,
    /** What the outbox keeps on the phone. */
    left: () => [...texts.keys(), ...[...files].filter((uri) => uri.includes('/outbox/'))],
    isStored: (text: string) => [...texts.values()].some((one) => one.includes(text)),
    /** Moves the clock. */
    wait: (ms: number) => {
      time += ms;
    },
    setOnline(next: boolean) {
      isOnline = next;
      online.forEach((listener) => listener(next));
    },

    /** Starts the app; one that ran is dead. */
    start() {
      steps = [];
      online.clear();
      const store = createDraftsStore();
      const outbox = createOutbox({
        store,
        disk: disk(),
        server,
        online: { isOnline: () => isOnline, subscribe: (listener) => online.add(listener) },
        clock: {
          now: () => time,
          after: (ms, run) => {
            waits.push(ms);
            steps.push(run);
          },
        },
        newKey: () => `key-${keys++}`,
        onSent: ({ conversationId }, message) => {
          heard.push(message.id);
          steps.push(outbox.sentBefore(conversationId));
        },
      });
      return { store, outbox };
    },

    /** Lets this many things happen; gives whether something is left. */
    async pass(count = Infinity): Promise<boolean> {
      await settle();
      for (let done = 0; done < count && steps.length > 0; done++) {
        steps.splice(Math.floor(random() * steps.length), 1)[0]!();
        await settle();
      }
      return steps.length > 0;
    },

    /** A picked file that has not gone up yet. */
    pick(name: string): DraftAttachment {
      const uri = `file:///cache/${name}`;
      files.add(uri);
      return {
        localId: name,
        uri,
        name,
        mimeType: 'image/jpeg',
        size: 5,
        kind: 'IMAGE',
        uploadKey: `up-${name}`,
        progress: 0,
        status: 'error',
      };
    },
  };
}
