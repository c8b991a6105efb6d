// The phone's files: their bytes as text, by address. They stay when the app is closed.
import { files } from './memory.ts';
import { ask } from './outside.ts';
import { SharedObject } from './shared-object.ts';

type Entry = { uri: string };
type Relocation = { overwrite?: boolean };

const CACHE = 'file:///data/user/0/app.pelvan/cache/';
const DOCUMENTS = 'file:///data/user/0/app.pelvan/files/';

export const cachePath = (name: string) => CACHE + encodeURIComponent(name);
export const write = (uri: string, content: string) => files.set(uri, content);

const folderOf = (uri: string) => uri.replace(/\/*$/, '/');
const below = (folder: Entry) => files.keys().filter((uri) => uri.startsWith(folderOf(folder.uri)));
/** Folders that were made, and may be empty. */
const made = new Set([CACHE, DOCUMENTS]);
const isFolder = (folder: Entry) => made.has(folderOf(folder.uri)) || below(folder).length > 0;

function read({ uri }: Entry): string {
  const content = files.get(uri);
  if (content === null) throw new Error(`Missing file: ${uri}`);
  return content;
}

function put(to: Entry, content: string, { overwrite }: Relocation = {}) {
  if (files.get(to.uri) !== null && !overwrite) throw new Error(`Destination already exists: ${to.uri}`);
  if (!isFolder({ uri: to.uri.slice(0, to.uri.lastIndexOf('/')) })) throw new Error(`No folder for ${to.uri}`);
  write(to.uri, content);
}

class FileSystemFile extends SharedObject {
  uri: string;
  constructor(uri: string) {
    super();
    this.uri = uri;
  }
  validatePath() {}
  get exists() {
    return files.get(this.uri) !== null;
  }
  get size() {
    return files.get(this.uri)?.length ?? 0;
  }
  delete() {
    read(this);
    files.remove(this.uri);
  }
  async copy(to: Entry, options?: Relocation) {
    put(to, read(this), options);
  }
  async move(to: Entry, options?: Relocation) {
    put(to, read(this), options);
    files.remove(this.uri);
    this.uri = to.uri;
  }
}

class FileSystemDirectory extends SharedObject {
  uri: string;
  constructor(uri: string) {
    super();
    this.uri = uri;
  }
  validatePath() {}
  get exists() {
    return isFolder(this);
  }
  create({ idempotent }: { idempotent?: boolean } = {}) {
    if (this.exists && !idempotent) throw new Error(`Folder already exists: ${this.uri}`);
    made.add(folderOf(this.uri));
  }
  delete() {
    below(this).forEach(files.remove);
    for (const folder of made) if (folder.startsWith(folderOf(this.uri))) made.delete(folder);
  }
  listAsRecords() {
    const start = folderOf(this.uri);
    const names = [...below(this), ...made].flatMap((uri) => uri.slice(start.length).match(/^[^/]+\/?/) ?? []);
    return [...new Set(names)].map((name) => ({ uri: start + name, isDirectory: name.endsWith('/') }));
  }
}

class FileSystemUploadTask extends SharedObject {
  start(url: string, file: FileSystemFile, options: object) {
    const name = decodeURIComponent(file.uri.slice(file.uri.lastIndexOf('/') + 1));
    return ask('upload', { url, name, content: read(file), ...options });
  }
  cancel() {}
}

export const fileSystem = {
  cacheDirectory: CACHE,
  documentDirectory: DOCUMENTS,
  FileSystemFile,
  FileSystemDirectory,
  FileSystemUploadTask,
  downloadFileAsync: async (url: string, to: Entry, { headers = {}, idempotent }: any = {}) => {
    const { status, content } = await ask('download', { url, headers });
    if (status > 299) throw new Error(`Unable to download a file: response has status: ${status}`);
    put(to, content, { overwrite: idempotent });
    return to.uri;
  },
};
