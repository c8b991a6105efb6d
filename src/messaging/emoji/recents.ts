// The emoji used last. They stay on the device.

import { storage } from '#/platform/storage/storage';

export const RECENTS_MAX = 24;
export const RECENTS_KEY = 'pelvan.emoji.recent';

type RecentsStorage = {
  get: (key: string) => Promise<string | null>;
  set: (key: string, value: string) => Promise<void>;
};

function parse(text: string | null): string[] {
  try {
    const stored: unknown = JSON.parse(text ?? '[]');
    return Array.isArray(stored) ? stored.filter((one) => typeof one === 'string') : [];
  } catch {
    return [];
  }
}

const joined = (first: readonly string[], then: readonly string[]) =>
  [...new Set([...first, ...then])].slice(0, RECENTS_MAX);

export function createRecents(kept: RecentsStorage, key = RECENTS_KEY) {
  let list: string[] = [];
  let reading: Promise<void> | null = null;
  let isRead = false;

  const save = () => void kept.set(key, JSON.stringify(list)).catch(() => {});

  async function read() {
    const stored = await kept.get(key).then(parse, () => []);
    // What was used before the stored list was read comes first.
    const isNewer = list.length > 0;
    list = joined(list, stored);
    isRead = true;
    if (isNewer) save();
  }

  /** Reads the device once. Never fails. */
  async function load() {
    await (reading ??= read());
    return list;
  }

  return {
    load,
    list: () => list,
    push(glyph: string) {
      list = joined([glyph], list);
      if (isRead) save();
      else void load();
      return list;
    },
  };
}

export const emojiRecents = createRecents(storage);
