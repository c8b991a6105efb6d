import { isRecord } from '../api/problems';
import { storage } from '../platform/storage';

const PLACE = 'unsent-work';
const SAVE_AFTER_MS = 300;
const MOST = 20;

const entries = new Map<string, unknown>();
/** Whose work it is, once they are known. */
let owner: string | null = null;
/** What was left on the device must not be written over before. */
let isRead = false;
let saving: ReturnType<typeof setTimeout> | undefined;

function save() {
  clearTimeout(saving);
  if (!isRead) return;
  const text = JSON.stringify({ owner, entries: [...entries].slice(-MOST) });
  saving = setTimeout(() => void storage.set(PLACE, text).catch(() => {}), SAVE_AFTER_MS);
}

async function leftBy(person: string): Promise<[string, unknown][]> {
  try {
    const left: unknown = JSON.parse((await storage.get(PLACE)) ?? 'null');
    return isRecord(left) && left.owner === person ? (left.entries as [string, unknown][]) : [];
  } catch {
    return [];
  }
}

/**
 * What a student has typed and not sent yet, by what it is for. It outlives its sheet, a failed send and the app, which a
 * phone may end while its camera is open; it ends with the student's stay in the school.
 */
export const unsent = {
  get: (id: string): unknown => entries.get(id),
  set(id: string, entry: unknown) {
    entries.set(id, entry);
    save();
  },
  remove(id: string) {
    entries.delete(id);
    save();
  },
  /** Takes up what this person has left in this school. */
  async restore({ uid, tid }: { uid: string; tid: string }) {
    const person = `${tid}/${uid}`;
    if (owner === person) return;
    owner = person;
    const left = await leftBy(person);
    // They may have gone meanwhile.
    if (owner !== person) return;
    for (const [id, entry] of left) if (!entries.has(id)) entries.set(id, entry);
    isRead = true;
  },
  async clear() {
    entries.clear();
    owner = null;
    isRead = false;
    clearTimeout(saving);
    await storage.remove(PLACE);
  },
};
