// The platform's modules that React Native and its packages call.

import { connections } from './calls.ts';
import { dialogModules } from './dialogs.ts';
import { hear } from './diary.ts';
import { emit, show } from './events.ts';
import { dimensions, measures } from './fabric.ts';
import { homeScreen } from './home-screen.ts';
import { plain } from './memory.ts';
import { notificationModule, taskModule } from './notifications.ts';
import { lastHeard } from './online.ts';
import { firstLink } from './opening.ts';
import { onOutside, tell } from './outside.ts';
import { permissionModule } from './permissions.ts';
import { settings } from './settings.ts';
import { sound } from './sound.ts';
import { inert, noAnswer } from './stubs.ts';
import { keyboard, setBarStyle } from './system.ts';
import { workletModules } from './worklets.ts';

const never = () => {};
const animations = new Map<number, (finished: boolean) => void>();
const constants = (values: object) => ({ getConstants: () => values });

const known: Record<string, object> = {
  ...dialogModules,
  AccessibilityInfo: { announceForAccessibility: hear },
  AndroidWidget: homeScreen,
  WebRTCModule: connections,
  LivekitReactNativeModule: sound,
  NotifeeApiModule: notificationModule,
  HeadlessJsTaskSupport: taskModule,
  PermissionsAndroid: permissionModule,
  ...workletModules,
  NativeDOMCxx: measures,
  NativePerformanceCxx: { now: (globalThis as any).nativePerformanceNow },
  // What nothing in the app takes, such as Back on its first page, leads to the home screen.
  DeviceEventManager: { invokeDefaultBackPressHandler: () => show(false) },
  RNGestureHandlerModule: { installUIRuntimeBindings: () => true },
  WebSocketModule: {
    connect: (url: string, protocols: string[], { headers }: any, id: number) =>
      tell('open-socket', { id, url, protocols, headers }),
    send: (text: string, id: number) => tell('send-socket', { id, text }),
    sendBinary: (base64: string, id: number) => tell('send-socket', { id, base64 }),
    close: (code: number, reason: string, id: number) => tell('close-socket', { id, code, reason }),
  },
  NativeAnimatedModule: {
    queueAndExecuteBatchedOperations: null, // its absence has the calls come one by one
    startAnimatingNode: (id: number, _node: number, { frames = [], toValue }: any, done: any) => {
      const end = (finished: boolean) => animations.delete(id) && done({ finished, value: toValue });
      animations.set(id, end);
      setTimeout(end, frames.length * 17, true);
    },
    stopAnimation: (id: number) => animations.get(id)?.(false),
  },
  IntentAndroid: {
    getInitialURL: async () => firstLink,
    openURL: async (url: string) => tell('browser', { url }),
  },
  StatusBarManager: { setStyle: setBarStyle },
  KeyboardController: { dismiss: () => void setTimeout(keyboard, 0, 0) },
  RNCNetInfo: { getCurrentState: async () => lastHeard() },
  RNCAsyncStorage: {
    multiGet: (keys: string[], done: any) => {
      const found = keys.map((key) => [key, plain.get(key)]);
      done(null, found);
    },
    multiSet: (pairs: [string, string][], done: any) => done(pairs.forEach(([key, value]) => plain.set(key, value))),
    multiRemove: (keys: string[], done: any) => done(keys.forEach(plain.remove)),
  },
  NativeUnimoduleProxy: { exportedMethods: {}, modulesConstants: {} },
  PlatformConstants: constants({
    Version: 36,
    Release: '16',
    Model: 'Pixel',
    Manufacturer: 'Google',
    Brand: 'google',
    Fingerprint: 'google/pixel',
    Serial: 'unknown',
    uiMode: 'normal',
    isTesting: false,
    reactNativeVersion: { major: 0, minor: 88, patch: 2, prerelease: null },
  }),
  DeviceInfo: constants({
    Dimensions: dimensions(),
    isEdgeToEdge: true,
  }),
  SourceCode: constants({ scriptURL: 'assets://index.android.bundle' }),
  AppState: {
    ...constants({ initialAppState: 'active' }),
    getCurrentAppState: (done: any) => done({ app_state: 'active' }),
  },
  NativeMicrotasksCxx: { queueMicrotask: (run: () => void) => void Promise.resolve().then(run) },
  ExceptionsManager: { reportException: (data: object) => tell('exception', data) },
};

onOutside('event', ({ event, body }) => emit(event, body));

const exists = new Set(settings.natives.others);
const promising = new Set(settings.natives.promising);
const modules = new Map<string, object>();
export const nativeModule = (name: string): any => {
  if (!exists.has(name)) return null;
  if (!modules.has(name)) {
    const module = { getConstants: () => ({}), addListener: never, removeListeners: never, ...known[name] };
    const standIn = (method: string) => (promising.has(method) ? async () => noAnswer(`${name}.${method}`) : never);
    modules.set(name, inert(module, standIn));
  }
  return modules.get(name);
};
