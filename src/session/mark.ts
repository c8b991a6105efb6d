import { storage } from '#/platform/storage/storage';

/** Something that is still to be done, remembered also when the app is closed before. None of it ever fails. */
export const createMark = (name: string) => ({
  isSet: () =>
    storage.get(name).then(
      (text) => text !== null,
      () => false,
    ),
  set: () => storage.set(name, '1').catch(() => {}),
  clear: () => storage.remove(name).catch(() => {}),
});
