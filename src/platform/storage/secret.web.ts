// Texts lie in the browser's database, encrypted with a key that scripts can use but never read out.

import { inDatabase } from './database';

type Sealed = { iv: BufferSource; text: BufferSource };

const KEY = 'key';
const ALGORITHM = 'AES-GCM';
/** Some private windows keep nothing: there a text lasts as long as the page. */
const memory = new Map<string, string>();

const inSecrets = <T>(mode: IDBTransactionMode, act: (entries: IDBObjectStore) => () => T) =>
  inDatabase('pelvan.secret', mode, act);

/** The key, made at the first use. Two tabs may do so at once: the one stored first counts for both. */
async function encryptionKey(): Promise<CryptoKey> {
  const made = await crypto.subtle.generateKey({ name: ALGORITHM, length: 256 }, false, ['encrypt', 'decrypt']);
  return inSecrets('readwrite', (entries) => {
    const stored: IDBRequest<CryptoKey | undefined> = entries.get(KEY);
    stored.addEventListener('success', () => {
      if (!stored.result) entries.put(made, KEY);
    });
    return () => stored.result ?? made;
  });
}

export const secureStorage: typeof import('./secret').secureStorage = {
  async get(name) {
    const text = memory.get(name);
    if (text !== undefined) return text;
    const { key, sealed } = await inSecrets('readonly', (entries) => {
      const storedKey: IDBRequest<CryptoKey | undefined> = entries.get(KEY);
      const entry: IDBRequest<Sealed | undefined> = entries.get(name);
      return () => ({ key: storedKey.result, sealed: entry.result });
    });
    if (!key || !sealed) return null;
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: ALGORITHM, iv: sealed.iv }, key, sealed.text));
  },

  async set(name, text) {
    const key = await encryptionKey().catch(() => null);
    if (!key) {
      memory.set(name, text);
      return;
    }
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const sealed = await crypto.subtle.encrypt({ name: ALGORITHM, iv }, key, new TextEncoder().encode(text));
    await inSecrets('readwrite', (entries) => {
      entries.put({ iv, text: sealed } satisfies Sealed, name);
      return () => memory.delete(name);
    });
  },

  async remove(name) {
    memory.delete(name);
    await inSecrets('readwrite', (entries) => {
      entries.delete(name);
      return () => {};
    });
  },
};
