// The names that were once known, kept on the device: when the connection drops, people still have theirs.

import { parseBody } from '#/api/problems';
import { createStore, useStore } from '#/api/store';
import { storage } from '#/platform/storage/storage';

const NAMES_KEY = 'pelvan.names';

type Names = ReadonlyMap<string, string>;
const names = createStore<Names>(new Map());

const isEntry = (entry: unknown): entry is [string, string] =>
  Array.isArray(entry) && entry.length === 2 && entry.every((part) => typeof part === 'string');

/** Picks up what the last run left. Never fails. */
export async function loadNames(): Promise<void> {
  const kept = parseBody(await storage.get(NAMES_KEY).catch(() => null));
  if (Array.isArray(kept)) names.set(new Map(kept.filter(isEntry)));
}

/** Takes in what the school has replied; null is a person without a name. */
export function keepNames(reply: readonly { id: string; fullName: string | null }[]): void {
  const known = new Map(names.get());
  if (reply.every(({ id, fullName }) => (known.get(id) ?? '') === (fullName ?? ''))) return;
  for (const { id, fullName } of reply) {
    if (fullName) known.set(id, fullName);
    else known.delete(id);
  }
  names.set(known);
  storage.set(NAMES_KEY, JSON.stringify([...known])).catch(() => {});
}

export async function forgetNames(): Promise<void> {
  names.set(new Map());
  await storage.remove(NAMES_KEY);
}

/** A name that nobody follows, of somebody who has left the list that named them. */
export const nameOnceKnown = (id: string) => names.get().get(id);

/** A view that follows the names of some people is drawn anew for theirs only: the screens below are open too. */
export function useKnownNames(ids: readonly string[]): Names {
  const entries = useStore({ ...names, get: () => JSON.stringify(ids.map((id) => [id, names.get().get(id)])) });
  return new Map((JSON.parse(entries) as unknown[]).filter(isEntry));
}
