// A write makes the same data out of date twice: its live event tells of it, mostly before the reply, and then the reply
// itself. While such a write is on its way, what would be read again waits, so that one read serves all.

import type { ROOT } from './keys';

export type Root = (typeof ROOT)[keyof typeof ROOT];

/** The event may come after the reply, too. */
const AFTER_REPLY_MS = 300;
/** What others have written meanwhile isn't kept back for longer. */
const MOST_MS = 2000;

type Hold = { writes: number; read?: () => void; latest: number; timer?: ReturnType<typeof setTimeout> };

/** For each root with a write that is on its way or has just been answered. */
const holds = new Map<Root, Hold>();

function release(root: Root, hold: Hold) {
  clearTimeout(hold.timer);
  const { read } = hold;
  hold.read = undefined;
  if (hold.writes === 0) holds.delete(root);
  read?.();
}

function plan(root: Root, hold: Hold) {
  clearTimeout(hold.timer);
  const left = hold.read ? hold.latest - Date.now() : MOST_MS;
  hold.timer = setTimeout(() => release(root, hold), hold.writes > 0 ? left : Math.min(left, AFTER_REPLY_MS));
}

/** Reads again what is cached under the root: at once, or when a write that changes the same has its reply. */
export function readJointly(root: Root, read: () => void) {
  const hold = holds.get(root);
  if (!hold) return read();
  if (!hold.read) hold.latest = Date.now() + MOST_MS;
  hold.read = read;
  if (hold.writes > 0) plan(root, hold);
}

/** Holds back such reads until the write has its reply. If it fails, they wait no longer. */
export async function holdReads<T>(root: Root, write: Promise<T>): Promise<T> {
  const hold = holds.get(root) ?? { writes: 0, latest: 0 };
  holds.set(root, hold);
  hold.writes++;
  plan(root, hold);
  try {
    const result = await write;
    hold.writes--;
    plan(root, hold);
    return result;
  } catch (failure) {
    hold.writes--;
    release(root, hold);
    throw failure;
  }
}
