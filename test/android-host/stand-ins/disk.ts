// The phone's files: their bytes as text, by address. They stay when the app is closed.

import { note } from './diary.ts';
import { files, times } from './memory.ts';
import { ask } from './outside.ts';
import { SharedObject } from './shared-object.ts';

type Entry = { uri: string };
type Relocation = { overwrite?: boolean };

const CACHE = 'file:///data/user/0/app.pelvan/cache/';
const DOCUMENTS = 'file:///data/user/0/app.pelvan/files/';

/** Where a package puts a file. */
export const cachePath = (folder: string, name: string) => `${CACHE}${folder}/${encodeURIComponent(name)}`;
export function write(uri: string, content: string) {
  files.set(uri, content);
  times.set(uri, String(Date.now()));
}

const nameOf = ({ uri }: Entry) => decodeURIComponent(uri.slice(uri.lastIndexOf('/') + 1));
const folderOf = (uri: string) => uri.replace(/\/*$/, '/');
const below = (folder: Entry) => files.keys().filter((uri) => uri.startsWith(folderOf(folder.uri)));
/** Folders that were made, and may be empty. */
const made = new Set([CACHE, DOCUMENTS]);
const isFolder = (folder: Entry) => made.has(folderOf(folder.uri)) || below(folder).length > 0;

/** What `java.net.URI` takes, which the package makes of each address before it looks there. */
const ADDRESS = /^[a-z]+:(?:[\w\u0080-\uffff\-.!~*'();:@&=+$,/?]|%[\da-f]{2})*$/i;
function check({ uri }: Entry) {
  if (!ADDRESS.test(uri)) throw new Error(`IllegalArgumentException: Illegal character in path: ${uri}`);
}

function read({ uri }: Entry): string {
  check({ uri });
  const content = files.get(uri);
  if (content === null) throw new Error(`Missing file: ${uri}`);
  return content;
}

function put(to: Entry, content: string, { overwrite }: Relocation = {}) {
  check(to);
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
    check(this);
    return files.get(this.uri) !== null;
  }
  get size() {
    return files.get(this.uri)?.length ?? 0;
  }
  get modificationTime() {
    return Number(times.get(this.uri));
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
  /** Readers of PDF and pictures are installed. */
  async canPreview({ mimeType }: { mimeType?: string }) {
    return this.exists && /^(image\/|application\/pdf$)/.test(mimeType ?? '');
  }
  async preview({ mimeType }: { mimeType?: string }) {
    if (!(await this.canPreview({ mimeType }))) throw new Error(`No app can preview files of type '${mimeType}'.`);
    note(`shown in another app: ${nameOf(this)}`);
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
    check(this);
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
    return ask('upload', { url, name: nameOf(file), content: read(file), ...options });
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
