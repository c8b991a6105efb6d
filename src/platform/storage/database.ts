// The browser's database, for the twins that keep something there.

const open = (name: string) =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(name);
    request.addEventListener('upgradeneeded', () => request.result.createObjectStore('entries'));
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error ?? new Error('No database')));
  });

/** Runs one transaction. What it found is read once it has been carried out. */
export async function inDatabase<T>(
  name: string,
  mode: IDBTransactionMode,
  act: (entries: IDBObjectStore) => () => T,
): Promise<T> {
  const database = await open(name);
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
