import { beforeEach, expect, test, vi } from 'vitest';
import { beginStay, endStay } from '#/api/stay';
import { createStore } from '#/api/store';
import { deleteLocalFile } from '#/platform/files/local-files';
import {
  askForCamera,
  chooseDocuments,
  chooseImages,
  photoFromBeforeRestart,
  takePhoto,
} from '#/platform/files/pickers';
import { storage } from '#/platform/storage/storage';
import {
  decideCameraRestore,
  PENDING_CAMERA_TTL_MS,
  takeRecoveredPhotos,
  withCameraMarker,
  pickFailure,
  pickFrom,
  pickFromCamera,
  type PendingPick,
} from './pick';
import { photoFileName, voiceFileName } from './picked-file';

vi.mock('#/platform/files/pickers', () => ({
  askForCamera: vi.fn(),
  chooseDocuments: vi.fn(),
  chooseImages: vi.fn(),
  photoFromBeforeRestart: vi.fn(),
  takePhoto: vi.fn(),
  pickersAnswer: true,
}));
const app = vi.hoisted(() => ({ comesBack: () => {} }));
vi.mock('#/platform/app-state', () => ({
  onForeground: (listener: () => void) => {
    app.comesBack = listener;
    return () => {};
  },
  onBackground: () => () => {},
}));
vi.mock('#/platform/files/local-files', () => ({ sizeOf: async () => 7, deleteLocalFile: vi.fn() }));
const kept = vi.hoisted(() => new Map<string, string>());
vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: vi.fn(async (key: string) => kept.get(key) ?? null),
    set: vi.fn(async (key: string, value: string) => void kept.set(key, value)),
    remove: vi.fn(async (key: string) => void kept.delete(key)),
  },
}));

const picks = createStore<readonly PendingPick[]>([]);
const photo = { uri: 'file:///a', name: 'a.jpg', mimeType: 'image/jpeg', width: 4, height: 3 };

beforeEach(() => {
  kept.clear();
  vi.mocked(askForCamera).mockResolvedValue(true);
  vi.mocked(takePhoto).mockResolvedValue([photo]);
  vi.mocked(photoFromBeforeRestart).mockResolvedValue([photo]);
});

test.each([
  ['Praca domowa', 'application/pdf', 'Praca domowa.pdf', 'application/pdf', 'FILE'],
  ['zad.3b', 'application/pdf', 'zad.3b.pdf', 'application/pdf', 'FILE'],
  ['wykres.ggb', 'application/zip', 'wykres.ggb', 'application/zip', 'FILE'],
  ['12.05.2024', 'image/png', '12.05.2024.png', 'image/png', 'IMAGE'],
  ['notes.md', 'application/octet-stream', 'notes.md', 'text/markdown', 'FILE'],
  ['skrypt.sh.', 'text/plain', 'skrypt.sh.', 'text/plain', 'FILE'],
  ['Praca domowa', 'application/x-foo', 'Praca domowa', 'application/x-foo', 'FILE'],
])('%s of type %s is picked as %s', async (name, mimeType, picked, type, kind) => {
  vi.mocked(chooseDocuments).mockResolvedValue([{ uri: 'file:///a', name, mimeType }]);
  expect(await pickFrom('document', 5, 's', picks)).toMatchObject([{ name: picked, mimeType: type, kind, size: 7 }]);
});

test('a photo and a recording come without a name', () => {
  const time = new Date(2025, 2, 7, 9, 5, 3);
  expect(photoFileName('image/png', time)).toBe('IMG_20250307_090503.png');
  expect(photoFileName('image/x-odd', time)).toBe('IMG_20250307_090503.jpg');
  expect(voiceFileName(time)).toBe('nagranie-20250307-0905.m4a');
});

test('a double tap opens one picker', async () => {
  vi.mocked(chooseDocuments).mockResolvedValue([photo]);
  expect(await Promise.all([pickFrom('document', 5, 's', picks), pickFrom('document', 5, 's', picks)])).toMatchObject([
    [{}],
    [],
  ]);
});

test('what was picked is waited for while it is copied, for a minute at most, and a second tap changes nothing', async () => {
  vi.useFakeTimers();
  const copied = Promise.withResolvers<(typeof photo)[]>();
  vi.mocked(chooseImages).mockReturnValue(copied.promise);
  const picked = pickFrom('library', 5, 's', picks);
  await pickFrom('library', 5, 's', picks);
  app.comesBack();
  vi.advanceTimersByTime(59_999);
  expect(picks.get()).toEqual([{ source: 'library', scope: 's' }]);
  vi.advanceTimersByTime(1);
  expect(picks.get()).toEqual([]);
  vi.useRealTimers();
  copied.resolve([photo]);
  expect(await picked).toHaveLength(1);
});

test('what is copied only after its owner has left is deleted', async () => {
  const copied = Promise.withResolvers<(typeof photo)[]>();
  vi.mocked(chooseImages).mockReturnValue(copied.promise);
  const picked = pickFrom('library', 5, 's', picks);
  endStay();
  beginStay();
  copied.resolve([photo]);
  expect(await picked).toEqual([]);
  expect(deleteLocalFile).toHaveBeenCalledExactlyOnceWith(photo.uri);
});

test('a picker knows the room there is, and what it gives beyond that is left to the form', async () => {
  vi.mocked(chooseImages).mockResolvedValue([photo, photo, photo]);
  expect(await pickFrom('library', 2, 's', picks)).toHaveLength(3);
  expect(chooseImages).toHaveBeenLastCalledWith(2);
});

test('a refused camera leads to the settings', async () => {
  vi.mocked(askForCamera).mockResolvedValue(false);
  const failure = await pickFromCamera().catch((reason: unknown) => reason);
  expect(pickFailure(failure)).toEqual({
    text: 'Brak dostępu do aparatu. Włącz go w ustawieniach telefonu.',
    action: 'settings',
  });
  expect(pickFailure(new Error('x'))).toEqual({ text: 'Nie udało się dodać pliku. Spróbuj ponownie.' });
});

test.each([
  [null, 'none'],
  ['{', 'none'],
  ['{"scope":1,"at":0}', 'none'],
  [JSON.stringify({ scope: 'other', at: 0 }), 'expired'],
  [JSON.stringify({ scope: 'other', at: 1 }), 'other'],
  [JSON.stringify({ scope: 'mine', at: 1 }), 'restore'],
])('the marker %s means "%s"', (text, decision) =>
  expect(decideCameraRestore(text, 'mine', PENDING_CAMERA_TTL_MS + 1)).toBe(decision),
);

test('the photo of a camera behind which the app was ended waits for its form', async () => {
  void withCameraMarker('mine', () => new Promise(() => {}));
  await vi.waitFor(() => expect(kept.size).toBe(1));
  // The running camera hands over its own photo.
  expect(await takeRecoveredPhotos('mine')).toEqual([]);

  vi.resetModules();
  const restarted = await import('./pick');
  expect(await restarted.takeRecoveredPhotos('other')).toEqual([]);
  expect(await restarted.takeRecoveredPhotos('mine')).toMatchObject([{ name: 'a.jpg', width: 4 }]);
  expect(await restarted.takeRecoveredPhotos('mine')).toEqual([]);
});

test('a storage that fails costs nobody the photo', async () => {
  vi.mocked(storage.set).mockRejectedValueOnce(new Error('full'));
  vi.mocked(storage.remove).mockRejectedValueOnce(new Error('locked'));
  expect(await pickFrom('camera', 1, 'mine', picks)).toMatchObject([{ name: 'a.jpg' }]);
});
