import { beforeEach, expect, test, vi } from 'vitest';
import { documents } from './folders.ts';

/** Files by address, with their size. */
const disk = vi.hoisted(() => new Map<string, number>());
const download = vi.hoisted(() => vi.fn<(url: string, to: { uri: string }) => Promise<void>>());
vi.mock('expo-file-system', () => {
  class Entry {
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
    }
    get name() {
      return this.uri.split('/').at(-1);
    }
    get below() {
      return [...disk.keys()].filter((uri) => uri.startsWith(`${this.uri}/`));
    }
  }
  class Directory extends Entry {
    get exists() {
      return this.below.length > 0;
    }
    create = () => {};
    delete = () => this.below.forEach((uri) => disk.delete(uri));
    list = () => [
      ...new Set(
        this.below.map((uri) => {
          const [name = '', ...rest] = uri.slice(this.uri.length + 1).split('/');
          return rest.length > 0 ? new Directory(this, name) : new File(this, name);
        }),
      ),
    ];
  }
  class File extends Entry {
    static downloadFileAsync = download;
    get exists() {
      return disk.has(this.uri);
    }
    get size() {
      return disk.get(this.uri) ?? 0;
    }
    delete = () => disk.delete(this.uri);
    copy = async (to: File) => void disk.set(to.uri, this.size);
    move = async (to: File) => {
      disk.set(to.uri, this.size);
      disk.delete(this.uri);
    };
  }
  return { File, Directory, Paths: { document: new Directory('doc'), cache: new Directory('cache') } };
});

beforeEach(() => {
  disk.clear();
  download.mockImplementation(async (_, { uri }) => void disk.set(uri, 5));
});

test('a file of the device is kept under its path until it is removed', async () => {
  disk.set('file:///picked', 3);
  const uri = await documents.keep(['outbox', 'tmp-1', 'a.pdf'], 'file:///picked');
  expect(await documents.find(['outbox', 'tmp-1', 'a.pdf'])).toBe(uri);
  expect(await documents.keep(['outbox', 'tmp-1', 'a.pdf'], uri)).toBe(uri);
  disk.set('doc/outbox/loose.txt', 1);
  expect(await documents.folders(['outbox'])).toEqual(['tmp-1']);
  expect(await documents.folders(['nowhere'])).toEqual([]);
  await documents.remove(['outbox', 'tmp-1']);
  expect([...disk.keys()]).toEqual(['file:///picked', 'doc/outbox/loose.txt']);
});

const PATH = ['a', 'b.pdf'];
const request = { url: 'https://api.test/b', headers: {} };

test('only a whole download takes the place of a file', async () => {
  disk.set('doc/a/b.pdf', 9);
  download.mockImplementationOnce(async (_, { uri }) => {
    disk.set(uri, 1);
    throw new Error('Connection reset');
  });
  await expect(documents.download(PATH, request)).rejects.toThrow('Connection reset');
  expect([...disk]).toEqual([['doc/a/b.pdf', 9]]);

  expect(await documents.download(PATH, request)).toEqual({ status: 200 });
  expect([...disk]).toEqual([['doc/a/b.pdf', 5]]);
});

test('a refused download tells its status, and a cancelled one leaves nothing', async () => {
  download.mockRejectedValueOnce(new Error('Unable to download a file: response has status: 404'));
  expect(await documents.download(PATH, request)).toEqual({ status: 404 });
  await expect(documents.download(PATH, { ...request, signal: AbortSignal.abort() })).rejects.toThrow();
  expect([...disk]).toEqual([]);
});
