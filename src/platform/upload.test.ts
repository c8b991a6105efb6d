import { beforeEach, expect, test, vi } from 'vitest';
import { sendFile, stageForUpload } from './upload.ts';

const disk = vi.hoisted(() => new Set<string>());
vi.mock('./uuid', () => ({ uuid: () => 'u1' }));
vi.mock('expo-file-system', () => {
  class Entry {
    readonly uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
    }
    get name() {
      return this.uri.split('/').at(-1);
    }
    create = () => void disk.add(this.uri);
    delete = () => disk.forEach((uri) => uri.startsWith(this.uri) && disk.delete(uri));
    async copy(to: Entry) {
      if (this.name === 'lost') throw new Error('gone');
      disk.add(to.uri);
    }
    get exists() {
      return disk.has(this.uri);
    }
    createUploadTask = () => ({
      uploadAsync: () => Promise.reject(new Error('Unable to upload a file: Connection reset')),
      release: () => {},
    });
  }
  return { File: Entry, Directory: Entry, Paths: { cache: new Entry('cache') }, UploadType: {} };
});

beforeEach(() => disk.clear());

test('a file that has another name on the device is sent from a copy, which then goes away', async () => {
  const staged = await stageForUpload({ uri: 'file:///tmp/x1', name: 'Praca.pdf', mimeType: 'application/pdf' });
  expect([staged.uri, ...disk]).toEqual(['cache/pelvan-upload/u1/Praca.pdf', 'cache/pelvan-upload/u1', staged.uri]);
  staged.discard();
  expect([...disk]).toEqual([]);
});

test('a copy that fails leaves nothing behind', async () => {
  await expect(stageForUpload({ uri: 'file:///tmp/lost', name: 'Praca.pdf', mimeType: '' })).rejects.toThrow('gone');
  expect([...disk]).toEqual([]);
});

test.each(['file:///tmp/Praca.pdf', 'content://media/7'])('%s is sent from where it is', async (uri) => {
  expect((await stageForUpload({ uri, name: 'Praca.pdf', mimeType: '' })).uri).toBe(uri);
  expect([...disk]).toEqual([]);
});

test.each([
  ['a lost connection', ['file:///a'], undefined, 'TypeError'],
  ['a file that is gone', [], undefined, 'Error'],
  ['a cancelled upload', ['file:///a'], AbortSignal.abort(), 'Error'],
])('%s is told as what it is', async (_, files, signal, name) => {
  files.forEach((uri) => disk.add(uri));
  const staged = { uri: 'file:///a', name: 'a', mimeType: '', discard: () => {} };
  const upload = { url: '/f', method: 'POST', headers: {}, fieldName: 'file', signal } as const;
  await expect(sendFile(staged, upload)).rejects.toMatchObject({ name });
});
