import { storage } from '#/platform/storage/storage';
import { createTurns } from '#/platform/turns';
import { isRecord } from './problems';

const PLACE = 'unsent-work';
const SAVE_AFTER_MS = 300;
/** Android's storage can't give back more than 2 MB at once. */
const MOST_LETTERS = 900_000;

const entries = new Map<string, unknown>();
/** What is never stored on the device. */
const passing = new Set<string>();
/** What can't be sent any more: it can still be read for as long as the app runs. */
const over = new Set<string>();
/** That part of somebody whose session has ended by itself: they may come back. */
let resting: { owner: string; entries: [string, unknown][] } | null = null;
/** What is newer here than on the device. The rest there may be the work of another tab of the browser. */
const changed = new Set<string>();
/** Whose work it is, once they are known. */
let owner: string | null = null;
/** What was left on the device must not be written over before. */
let isRead = false;
let saving: ReturnType<typeof setTimeout> | undefined;
const waiting = new Set<() => void>();
const inTurn = createTurns();

function saveNow() {
  clearTimeout(saving);
  if (!isRead || !owner || changed.size === 0) return;
  const person = owner;
  const changes = new Map([...changed].map((id) => [id, over.has(id) ? undefined : entries.get(id)]));
  changed.clear();
  inTurn(async () => {
    const others = (await leftBy(person)).filter(([id]) => !changes.has(id));
    const kept = [...others, ...changes].filter(([, entry]) => holdsWork(entry));
    await storage.set(PLACE, JSON.stringify({ owner: person, entries: newest(kept) }));
  }).catch(() => changes.forEach((_, id) => changed.add(id)));
}
function save(id: string) {
  if (passing.has(id)) return;
  // The newest stands last.
  changed.delete(id);
  changed.add(id);
  clearTimeout(saving);
  saving = setTimeout(saveNow, SAVE_AFTER_MS);
}

/** An emptied field is still an entry, but no work. */
const holdsWork = (entry: unknown): boolean => {
  if (typeof entry === 'string') return entry.trim() !== '';
  if (typeof entry === 'object' && entry !== null) return Object.values(entry).some(holdsWork);
  return entry !== null && entry !== undefined && entry !== false;
};

function newest(all: [string, unknown][]): [string, unknown][] {
  let room = MOST_LETTERS;
  const firstKept = all.findLastIndex((entry) => (room -= JSON.stringify(entry).length) < 0) + 1;
  return all.slice(firstKept);
}

function forget() {
  clearTimeout(saving);
  entries.clear();
  passing.clear();
  over.clear();
  changed.clear();
  waiting.clear();
  owner = null;
  isRead = false;
}

async function leftBy(person: string): Promise<[string, unknown][]> {
  try {
    const left: unknown = JSON.parse((await storage.get(PLACE)) ?? 'null');
    const isTheirs = isRecord(left) && left.owner === person && Array.isArray(left.entries);
    return isTheirs ? (left.entries as [string, unknown][]) : [];
  } catch {
    return [];
  }
}

/**
 * What a person has typed and not sent yet, by what it is for. It outlives its sheet, a failed send and the app, which
 * a phone may end while its camera is open; it ends when the person leaves the school. Forms take it by `useDraft`.
 */
export const unsent = {
  get: (id: string): unknown => entries.get(id),
  /** What others must not read, such as a report of a message, stays off the device: it ends with the app. */
  set(id: string, entry: unknown, isStored = true) {
    entries.set(id, entry);
    over.delete(id);
    if (!isStored) passing.add(id);
    save(id);
  },
  /** What all places that begin so are about, as long as they hold something that can be sent. */
  about: (beginning: string) =>
    [...entries].flatMap(([id, entry]) =>
      id.startsWith(beginning) && !over.has(id) && holdsWork(entry) ? id.slice(beginning.length) : [],
    ),
  /** The matter of these is closed, such as homework that a teacher has graded: they wait for nothing any more. */
  close(isClosed: (id: string) => boolean) {
    for (const id of entries.keys()) {
      if (over.has(id) || !isClosed(id)) continue;
      over.add(id);
      save(id);
    }
  },
  remove(id: string) {
    entries.delete(id);
    over.delete(id);
    save(id);
    passing.delete(id);
  },
  /** Whether anything would be lost by leaving. */
  isAny: () => unsent.about('').length > 0,
  /** For a moment after which no timer may run any more. */
  saveNow,
  /** Takes up what this person has left in this school. */
  async restore({ uid, tid }: { uid: string; tid: string }) {
    const person = `${tid}/${uid}`;
    if (owner === person) return;
    owner = person;
    const left = await inTurn(() => leftBy(person));
    // They may have gone meanwhile.
    if (owner !== person) return;
    for (const [id, entry] of left) if (!entries.has(id)) entries.set(id, entry);
    for (const [id, entry] of resting?.owner === person ? resting.entries : []) unsent.set(id, entry, false);
    resting = null;
    isRead = true;
    waiting.forEach((run) => run());
    waiting.clear();
  },
  /** For a field that may show before that is there. */
  onRestored(run: () => void) {
    if (!isRead) waiting.add(run);
  },
  /** The session has ended by itself: the work waits for the same person. */
  rest() {
    saveNow();
    if (owner) resting = { owner, entries: [...entries].filter(([id]) => passing.has(id)) };
    forget();
  },
  clear: async () => {
    forget();
    resting = null;
    await inTurn(() => storage.remove(PLACE));
  },
};
