import { expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { classifyUploadError, type UploadFailure } from '#/files/failures';
import { freeStorageBytes } from '../attachments/queries';
import { canSend, chipAccessibilityLabel, chipMeta, draftNotice, planSend, storageBlocked } from './rules';
import { createDraftsStore, type DraftAttachment } from './store';

const draft = (fields: Partial<DraftAttachment>): DraftAttachment => ({
  localId: 'a',
  uri: 'file:///a',
  name: 'a.jpg',
  mimeType: 'image/jpeg',
  size: 1536,
  kind: 'IMAGE',
  uploadKey: 'k',
  progress: 0,
  status: 'done',
  ...fields,
});
const refusedWith = (status: number) =>
  draft({ localId: `e${status}`, status: 'error', failure: classifyUploadError(new ApiError('', status), 'IMAGE') });

test.each<[Partial<DraftAttachment>, string, string]>([
  [{ status: 'preparing' }, 'Przygotowanie…', 'Zdjęcie a.jpg, przygotowanie'],
  [{ status: 'uploading', progress: 0.426 }, 'Wysyłanie · 43 %', 'Zdjęcie a.jpg, wysyłanie 43 %'],
  [{ status: 'error' }, 'Nie wysłano', 'Zdjęcie a.jpg, nie wysłano.'],
  [
    { status: 'error', failure: { message: 'Plik wygasł.' } as UploadFailure },
    'Nie wysłano',
    'Zdjęcie a.jpg, nie wysłano. Plik wygasł.',
  ],
  [{}, '1,5 KB', 'Zdjęcie a.jpg, gotowe, 1,5 KB'],
  [{ originalSize: 3072 }, '3 KB → 1,5 KB', 'Zdjęcie a.jpg, gotowe, 3 KB → 1,5 KB'],
  [{ kind: 'FILE', name: 'b.pdf' }, 'PDF · 1,5 KB', 'Plik b.pdf, gotowe, PDF · 1,5 KB'],
])('%j reads %s', (fields, meta, label) => {
  expect(chipMeta(draft(fields))).toBe(meta);
  expect(chipAccessibilityLabel(draft(fields))).toBe(label);
});

test('a message needs a text or a file that is there, and waits for files on their way', () => {
  expect(canSend('  ', [refusedWith(0)])).toBe(false);
  expect(canSend(' ', [draft({})])).toBe(true);
  expect(canSend('Hej', [refusedWith(0)])).toBe(true);
  expect(canSend('Hej', [draft({ status: 'uploading' })])).toBe(false);
});

test('what lacked a connection goes along, what was refused stays and says why', () => {
  const drafts = [draft({}), refusedWith(0), refusedWith(413), refusedWith(402)];
  const { send, keep } = planSend(drafts);
  expect([send.length, keep.length]).toEqual([2, 2]);
  expect(draftNotice(drafts)).toBe('Plik jest za duży. Limit to 10 MB.');
  expect(draftNotice([refusedWith(0), refusedWith(402)])).toBeNull();
  expect([storageBlocked(keep, []), storageBlocked(send, [])]).toEqual([true, false]);
});

test.each([
  [{ limitBytes: 10, usedBytes: 4 }, 6],
  [{ limitBytes: 10, usedBytes: 14 }, 0],
  [{ limitBytes: 0, usedBytes: 4 }, null],
  [{ limitBytes: 10 }, null],
  [null, null],
])('the room in %j is %s', (usage, free) => expect(freeStorageBytes(usage)).toBe(free));

test('the store tells of changes, brings nothing back, and forgets all at once', () => {
  const store = createDraftsStore();
  const told = vi.fn();
  const emptied = vi.fn(() => expect(store.conversationIds()).toEqual(['c']));
  store.subscribe(told);
  store.onReset(emptied);
  expect(store.drafts('constructor')).toBe(store.drafts('c'));
  store.patchDraft('c', 'a', { progress: 1 });
  store.setNotice('c', null);
  expect(told).not.toHaveBeenCalled();
  store.setDrafts('c', () => [draft({ failure: refusedWith(500).failure })]);
  store.patchDraft('c', 'a', { failure: undefined });
  expect(store.drafts('c')[0]!.failure).toBeUndefined();
  store.setDrafts('c', () => []);
  expect(store.conversationIds()).toEqual(['c']);
  store.reset();
  expect(store.conversationIds()).toEqual([]);
  expect(emptied).toHaveBeenCalledOnce();
});
