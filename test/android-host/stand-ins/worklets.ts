// The second thread: animations and gestures run there, in a world of its own. What goes over is packed here and
// unpacked there. A function that was not made for that thread arrives as one that may only be sent back.

import { boxOf, fabric, viewOf } from './fabric.ts';
import { inert } from './stubs.ts';

/** Makes another world with these globals. */
declare const createWorld: (globals: object) => any;

type Packed = { __serializableRef: true; open: (world: any) => any };
type Listener = { worklet: Packed; event: string; tag: number };

const here = globalThis as any;
/** By their stand-ins on the other side. */
const functions = new WeakMap<object, (...args: any[]) => unknown>();
/** Values that both sides see change. */
const shared = new WeakMap<object, { value: unknown; fixed: boolean; there?: object }>();

function open(value: any, world: any): any {
  if (value === null || (typeof value !== 'object' && typeof value !== 'function')) return value;
  if (world === here && functions.has(value)) return functions.get(value);
  const state = shared.get(value);
  if (state) return world === here ? value : (state.there ??= openShared(state));
  return typeof value.open === 'function' ? value.open(world) : value;
}
function openShared(state: { fixed: boolean }): object {
  const made = new there.Object();
  shared.set(made, state as any);
  return there.__synchronizableUnpacker(made, state.fixed);
}

const pack = (make: (world: any) => unknown): Packed => ({ __serializableRef: true, open: make });
/** Unpacked only once on each side, so that it keeps what it is given there. */
const packOnce = (make: (world: any) => unknown): Packed => {
  const made = new Map<unknown, unknown>();
  return pack((world) => {
    if (!made.has(world)) made.set(world, make(world));
    return made.get(world);
  });
};
const asIs = (value?: unknown) => pack(() => value);
const packFields = (fields: object, lasting = false) =>
  (lasting ? packOnce : pack)((world) =>
    Object.entries(fields).reduce((all, [name, value]) => {
      all[name] = open(value, world);
      return all;
    }, new world.Object()),
  );
const packList = (items: unknown[], lasting = false) =>
  (lasting ? packOnce : pack)((world) => world.Array.from(items, (item: unknown) => open(item, world)));

const later = (run: () => void) => void setTimeout(run, 0);
const runThere = (worklet: Packed) => open(open(worklet, there)(), here);
const change = (one: object, value: unknown) => void (shared.get(one)!.value = value);
const read = (one: object) => open(shared.get(one)!.value, here);

const known = {
  createSerializableNull: () => asIs(null),
  createSerializableArray: packList,
  createSerializableObject: packFields,
  createSerializableLEGACY: (fields: object) => packFields(fields),
  createSerializableTurboModuleLike: (fields: object) => packFields(fields),
  createSerializableMap: (keys: unknown[], values: unknown[]) =>
    pack((world) => new world.Map(keys.map((key, index) => [open(key, world), open(values[index], world)]))),
  createSerializableSet: (values: unknown[]) => pack((world) => new world.Set(values.map((one) => open(one, world)))),
  createSerializableError: (name: string, message: string) =>
    pack((world) => Object.assign(new world.Error(message), { name })),
  createSerializableWorklet: (fields: object) =>
    packOnce((world) => world.__valueUnpacker(packFields(fields).open(world))),
  createSerializableNonWorkletFunction: (run: (...args: any[]) => unknown) =>
    packOnce((world) => {
      if (world === here) return run;
      const standIn = world.__remoteFunctionUnpacker(run.name);
      functions.set(standIn, run);
      return standIn;
    }),
  createSynchronizable: (value: unknown, fixed: boolean) => {
    const made = {};
    shared.set(made, { value, fixed });
    return made;
  },
  synchronizableGetDirty: read,
  synchronizableGetBlocking: read,
  synchronizableSetDirty: change,
  synchronizableSetBlocking: change,
  createShareable: (_host: number, initial: Packed, _now: boolean, decorate: Packed) => {
    const made: Packed = packOnce((world) =>
      world === here ? made : world.__shareableHostUnpacker(open(initial, world), open(decorate, world)),
    );
    return made;
  },
  runOnUISync: runThere,
  runOnRuntimeSyncWithId: (_id: number, worklet: Packed) => runThere(worklet),
  scheduleOnRuntimeWithId: (_id: number, worklet: Packed) => later(() => runThere(worklet)),
  scheduleOnUI: (worklets: Packed, args: Packed) =>
    later(() => {
      const all = open(args, there);
      open(worklets, there).forEach((run: (...args: unknown[]) => void, index: number) => run(...all[index]));
    }),
  scheduleOnRN: (run: object, args?: Packed) => later(() => open(run, here)(...(open(args, here) ?? []))),
  handlePromise: (settle: object, value: Packed) => later(() => open(settle, here)(open(value, here))),
  loadUnpackersWithCode: (...codes: string[]) => {
    // After each come the place that it stood at and a source map.
    for (let i = 0; i < codes.length; i += 3) there.eval(codes[i])();
  },
  reportFatalErrorOnJS: (message: string, stack: string) => {
    throw Object.assign(new Error(message), { stack });
  },
  getUIRuntimeHolder: () => ({}),
  getUISchedulerHolder: () => ({}),
  getStaticFeatureFlag: () => false,
};
// What else can be packed goes over as it is.
const proxy = inert(known, (member) => (member.startsWith('createSerializable') ? asIs : () => {}));

/** What gesture handlers were told to be, by their numbers. */
export const gestureStates = new Map<number, number>();

const PACKED_THERE = ['String', 'Number', 'Boolean', 'BigInt', 'Null', 'Undefined', 'HostObject', 'Array'];
const there = createWorld({
  _WORKLET: true,
  __RUNTIME_KIND: 2,
  __RUNTIME_NAME: 'UI',
  __workletsModuleProxy: proxy,
  ...Object.fromEntries(PACKED_THERE.map((kind) => [`_createSerializable${kind}`, proxy[`createSerializable${kind}`]])),
  _createSerializableSynchronizable: (one: object) => one,
  _toString: String,
  performance: { now: here.nativePerformanceNow },
  _getAnimationTimestamp: here.nativePerformanceNow,
  __drainMicrotasks: () => {},
  __nativeRequestAnimationFrame: here.requestAnimationFrame,
  _maybeFlushUIUpdatesQueue: () => {},
  _updateProps: (changes: { shadowNodeWrapper: { tag: number }; updates: object }[]) => {
    for (const { shadowNodeWrapper, updates } of changes)
      Object.assign(viewOf(shadowNodeWrapper.tag)?.props ?? {}, updates);
  },
  _measure: ({ tag }: { tag: number }) => {
    const view = viewOf(tag);
    if (!view) return null;
    const box = boxOf(view);
    return { ...box, pageX: box.x, pageY: box.y };
  },
  _dispatchCommand: fabric.dispatchCommand,
  _notifyAboutProgress: () => {},
  _notifyAboutEnd: () => {},
  _setGestureStateSync: (handler: number, state: number) => void gestureStates.set(handler, state),
});
there.global = there;

const listeners = new Map<number, Listener>();
let lastListener = 0;

/** Tells the second thread of something that happened to a view. */
export function sendThere(tag: number, event: string, body: object) {
  for (const one of listeners.values())
    if (one.tag === tag && one.event === event)
      open(one.worklet, there)(here.nativePerformanceNow(), there.JSON.parse(JSON.stringify(body)));
}

const reanimated = inert({
  getSettledUpdates: () => [],
  getStaticFeatureFlag: () => false,
  registerEventHandler: (worklet: Packed, event: string, tag: number) => {
    listeners.set(++lastListener, { worklet, event, tag });
    return lastListener;
  },
  unregisterEventHandler: (id: number) => void listeners.delete(id),
});

export const workletModules = {
  WorkletsModule: { installTurboModule: () => void (here.__workletsModuleProxy = proxy) },
  ReanimatedModule: { installTurboModule: () => Boolean((here.__reanimatedModuleProxy = reanimated)) },
};
