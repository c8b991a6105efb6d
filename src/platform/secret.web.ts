// Texts lie in the browser's database, encrypted with a key that scripts can use but never read out.

type Sealed = { iv: BufferSource; text: BufferSource };

const KEY = 'key';
const ALGORITHM = 'AES-GCM';
/** Some private windows keep nothing: there a text lasts as long as the page. */
const memory = new Map<string, string>();

const openDatabase = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('pelvan.secret');
    request.addEventListener('upgradeneeded', () => request.result.createObjectStore('entries'));
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error ?? new Error('No database')));
  });

/** Runs one transaction. What it found is read once it has been carried out. */
async function inDatabase<T>(mode: IDBTransactionMode, act: (entries: IDBObjectStore) => () => T): Promise<T> {
  const database = await openDatabase();
  try {
    const transaction = database.transaction('entries', mode);
    const found = act(transaction.objectStore('entries'));
    return await new Promise((resolve, reject) => {
      transaction.addEventListener('complete', () => resolve(found()));
      transaction.addEventListener('abort', () => reject(transaction.error ?? new Error('Transaction aborted')));
    });
  } finally {
    database.close();
  }
}

/** The key, made at the first use. Two tabs may do so at once: the one stored first counts for both. */
async function encryptionKey(): Promise<CryptoKey> {
  const made = await crypto.subtle.generateKey({ name: ALGORITHM, length: 256 }, false, ['encrypt', 'decrypt']);
  return inDatabase('readwrite', (entries) => {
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
    const { key, sealed } = await inDatabase('readonly', (entries) => {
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
    await inDatabase('readwrite', (entries) => {
      entries.put({ iv, text: sealed } satisfies Sealed, name);
      return () => memory.delete(name);
    });
  },

  async remove(name) {
    memory.delete(name);
    await inDatabase('readwrite', (entries) => {
      entries.delete(name);
      return () => {};
    });
  },
};
