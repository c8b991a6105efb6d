// Files that the app keeps: what lies in `documents` stays until it is deleted, the system may empty `cache`.

import { Directory, File, Paths } from 'expo-file-system';
import { addressIn } from './file-name';

/** Names of folders and at last of a file or folder, each of them safe for a file system. */
export type Path = readonly string[];

type Download = { url: string; headers: Record<string, string>; signal?: AbortSignal };

/** The package tells a refused download only in its message. */
function statusFromDownloadError(failure: unknown): number | null {
  const status = /response has status:?\s*(\d{3})/i.exec(String(failure))?.[1];
  return status ? Number(status) : null;
}

const createFolder = (root: 'cache' | 'document') => {
  const fileAt = (path: Path) => new File(addressIn(Paths[root].uri, path));
  const folderAt = (path: Path) => new Directory(addressIn(Paths[root].uri, path));
  const makeRoomFor = (path: Path) => folderAt(path.slice(0, -1)).create({ intermediates: true, idempotent: true });
  /** Where a file grows, so that an end of the app leaves no half of it under its name. */
  const partOf = (path: Path) => new File(`${addressIn(Paths[root].uri, path)}.part`);

  return {
    /** Where a file can be read, or null when it is missing or empty. In a browser the address dies with the page. */
    find: async (path: Path): Promise<string | null> => {
      const file = fileAt(path);
      return file.exists && file.size > 0 ? file.uri : null;
    },

    /** Copies a file of the device to this place, and gives its new address. */
    keep: async (path: Path, uri: string): Promise<string> => {
      const file = fileAt(path);
      if (file.uri === uri) return uri;
      makeRoomFor(path);
      const part = partOf(path);
      await new File(uri).copy(part, { overwrite: true });
      await part.move(file, { overwrite: true });
      return file.uri;
    },

    /** Gives the reply's status. Only a whole file takes the place of an earlier one. */
    download: async (path: Path, { url, headers, signal }: Download): Promise<{ status: number }> => {
      const file = fileAt(path);
      makeRoomFor(path);
      const part = partOf(path);
      try {
        await File.downloadFileAsync(url, part, { headers, signal, idempotent: true });
        if (signal?.aborted) throw new Error('The download was cancelled.');
        await part.move(file, { overwrite: true });
        return { status: 200 };
      } catch (failure) {
        if (part.exists) part.delete();
        const status = statusFromDownloadError(failure);
        if (status === null) throw failure;
        return { status };
      }
    },

    /** The names of the folders in a folder. */
    folders: async (path: Path): Promise<string[]> => {
      const folder = folderAt(path);
      if (!folder.exists) return [];
      return folder.list().flatMap((entry) => (entry instanceof Directory ? [entry.name] : []));
    },

    /** The names of the whole files in a folder. */
    files: async (path: Path): Promise<string[]> => {
      const folder = folderAt(path);
      if (!folder.exists) return [];
      return folder
        .list()
        .flatMap((entry) => (entry instanceof File && !entry.name.endsWith('.part') ? [entry.name] : []));
    },

    /** The last file that was written to a folder since that time, unless it is empty. */
    newest: async (path: Path, since: number): Promise<{ uri: string; name: string } | null> => {
      const folder = folderAt(path);
      if (!folder.exists) return null;
      const written = folder
        .list()
        .flatMap((entry) =>
          entry instanceof File && entry.size > 0 ? [{ entry, at: entry.modificationTime ?? 0 }] : [],
        )
        .filter(({ at }) => at >= since)
        .sort((a, b) => b.at - a.at);
      const [last] = written;
      return last ? { uri: last.entry.uri, name: last.entry.name } : null;
    },

    /** Deletes a file, or a folder with all that is in it. */
    remove: async (path: Path): Promise<void> => {
      for (const entry of [folderAt(path), fileAt(path)]) if (entry.exists) entry.delete();
    },
  };
};

export type Folder = ReturnType<typeof createFolder>;

export const documents = createFolder('document');
export const cache = createFolder('cache');
