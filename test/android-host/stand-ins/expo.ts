// What Expo's packages find under `expo`: the classes that their modules are made of, and the modules.

import type { Kind } from '../native-names.ts';
import { audio, documentPicker, imageManipulator, imagePicker } from './devices.ts';
import { note } from './diary.ts';
import { fileSystem } from './disk.ts';
import { show } from './events.ts';
import { NativeRequest, NativeResponse } from './fetch.ts';
import { secret } from './memory.ts';
import { presenter, pushTokens } from './notifications.ts';
import { linking, taps } from './opening.ts';
import { ask, tell } from './outside.ts';
import { asking, reading } from './permissions.ts';
import { settings } from './settings.ts';
import { SharedObject } from './shared-object.ts';
import { inert, noAnswer } from './stubs.ts';

const hex = (digits: number) =>
  Array.from({ length: digits }, () => Math.floor(Math.random() * 16).toString(16)).join('');
const uuid = () => `${hex(8)}-${hex(4)}-4${hex(3)}-a${hex(3)}-${hex(12)}`;

const known: Record<string, object> = {
  NativeModulesProxy: { exportedMethods: {}, modulesConstants: {} },
  ExponentConstants: { manifest: settings.config, executionEnvironment: 'bare', statusBarHeight: 24 },
  ExpoFetchModule: { NativeRequest, NativeResponse },
  ExpoSecureStore: {
    getValueWithKeyAsync: async (key: string) => secret.get(key),
    setValueWithKeyAsync: async (value: string, key: string) => secret.set(key, value),
    deleteValueWithKeyAsync: async (key: string) => secret.remove(key),
  },
  ExpoCrypto: {
    randomUUID: uuid,
    getRandomValues: (array: Uint8Array) =>
      array.forEach((_, index) => (array[index] = Math.floor(Math.random() * 256))),
    digestStringAsync: (algorithm: string, text: string, { encoding }: { encoding: string }) =>
      ask('digest', { algorithm, text, encoding }),
  },
  ExpoWebBrowser: {
    openBrowserAsync: async (url: string) => {
      tell('browser', { url });
      show(false);
      return { type: 'opened' };
    },
  },
  FileSystem: fileSystem,
  ExpoSharing: {
    shareAsync: async (uri: string) => note(`handed to another app: ${uri.slice(uri.lastIndexOf('/') + 1)}`),
  },
  ExponentImagePicker: imagePicker,
  ExpoDocumentPicker: documentPicker,
  ExpoImageManipulator: imageManipulator,
  ExpoAudio: audio,
  ExpoLinking: linking,
  ExpoNotificationsEmitter: taps,
  ExpoLocalization: {
    getLocales: () => [{ languageTag: 'pl-PL', languageCode: 'pl', regionCode: 'PL', textDirection: 'ltr' }],
    getCalendars: () => [{ calendar: 'gregory', timeZone: 'Europe/Warsaw', uses24hourClock: true, firstWeekday: 2 }],
  },
  ExpoNotificationPermissionsModule: {
    getPermissionsAsync: reading('POST_NOTIFICATIONS'),
    requestPermissionsAsync: asking('POST_NOTIFICATIONS'),
  },
  ExpoNotificationPresenter: presenter,
  ExpoPushTokenManager: pushTokens,
};

type Members = Record<string, Kind>;
const standIn = (module: string, members: Members) => (member: string) => {
  const name = `${module}.${member}`;
  const kind = members[member];
  if (kind === 'later') return async () => noAnswer(name);
  if (kind === 'now') return () => noAnswer(name);
  if (kind === 'class') return classOf(name, members);
  return kind && noAnswer(name);
};
/** The sources don't tell which class has which members, so each has all of its module. */
const classOf = (name: string, members: Members) =>
  class extends SharedObject {
    constructor() {
      super();
      return inert(this, standIn(name, members));
    }
  };

const modules = new Map<string, object>();
export const expoModule = (name: string) => {
  const members = settings.natives.expo[name];
  if (members && !modules.has(name)) {
    const module = Object.assign(new SharedObject(), known[name]);
    modules.set(name, inert(module, standIn(name, members)));
  }
  return modules.get(name) as any;
};

export const expo = {
  EventEmitter: SharedObject,
  SharedObject,
  SharedRef: SharedObject,
  NativeModule: SharedObject,
  modules: new Proxy({}, { get: (_, name) => (typeof name === 'string' ? expoModule(name) : undefined) }),
  uuidv4: uuid,
  getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
};
