// A browser has no folders for a page: files lie in its database, under their path.

import { inDatabase } from '../storage/database';
import type { Folder, Path } from './folders';

const inFiles = <T>(mode: IDBTransactionMode, act: (entries: IDBObjectStore) => () => T) =>
  inDatabase('pelvan.files', mode, act);

/** All that lies at a path or below it: a list sorts after every name. */
const below = (path: Path) => IDBKeyRange.bound([...path], [...path, []]);

const nameOf = (path: Path) => path.join('/');

const createFolder = (root: string): Folder => {
  /** A file keeps its address for as long as it lies there. */
  const addresses = new Map<string, string>();
  const forget = (path: Path) => {
    for (const [name, address] of addresses) {
      if (name !== nameOf(path) && !name.startsWith(`${nameOf(path)}/`)) continue;
      URL.revokeObjectURL(address);
      addresses.delete(name);
    }
  };
  const addressOf = (path: Path, content: Blob) => {
    const known = addresses.get(nameOf(path));
    const address = known ?? URL.createObjectURL(content);
    addresses.set(nameOf(path), address);
    return address;
  };
  const put = async (path: Path, content: Blob) => {
    await inFiles('readwrite', (entries) => {
      entries.put(content, [root, ...path]);
      return () => forget(path);
    });
    return addressOf(path, content);
  };

  /** What lies in a folder, each as the rest of its path. */
  const within = async (path: Path) => {
    const keys = await inFiles('readonly', (entries) => {
      const found = entries.getAllKeys(below([root, ...path]));
      return () => found.result as string[][];
    });
    return keys.map((key) => key.slice(path.length + 1));
  };

  return {
    async find(path) {
      const content = await inFiles('readonly', (entries) => {
        const found: IDBRequest<Blob | undefined> = entries.get([root, ...path]);
        return () => found.result;
      });
      return content?.size ? addressOf(path, content) : null;
    },

    async keep(path, uri) {
      if (addresses.get(nameOf(path)) === uri) return uri;
      return put(path, await (await fetch(uri)).blob());
    },

    async download(path, { url, headers, signal }) {
      const response = await fetch(url, { headers, signal });
      if (response.ok) {
        const content = await response.blob();
        signal?.throwIfAborted();
        await put(path, content);
      }
      return { status: response.status };
    },

    async folders(path) {
      return [...new Set((await within(path)).flatMap(([name, ...rest]) => (name && rest.length > 0 ? [name] : [])))];
    },

    async files(path) {
      return (await within(path)).flatMap(([name, ...rest]) => (name && rest.length === 0 ? [name] : []));
    },

    // No camera is opened here behind which the page could end.
    newest: async () => null,

    async remove(path) {
      await inFiles('readwrite', (entries) => {
        entries.delete(below([root, ...path]));
        return () => forget(path);
      });
    },
  };
};

export const documents = createFolder('document');
export const cache = createFolder('cache');
