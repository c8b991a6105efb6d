import './timers.ts';
import './scheduler.ts';
import { pictures } from './calls.ts';
import { choose, isChoosing, photographTooLate, silence } from './devices.ts';
import { pick } from './dialogs.ts';
import { diary, heard } from './diary.ts';
import { call, isInSight, registerCallable, show } from './events.ts';
import { expo } from './expo.ts';
import { fabric } from './fabric.ts';
import * as gestures from './gestures.ts';
import { addWidget, redrawWidget, widget } from './home-screen.ts';
import { memory } from './memory.ts';
import { nativeModule } from './modules.ts';
import { notifications, notify } from './notifications.ts';
import { connect } from './online.ts';
import { tapWhileClosed } from './opening.ts';
import { onOutside, tell } from './outside.ts';
import { permit } from './permissions.ts';
import { countAll, has, isReady, screen } from './screen.ts';
import { plugIn } from './sound.ts';
import { askedInVain } from './stubs.ts';
import * as system from './system.ts';

const g = globalThis as any;

Object.assign(g, {
  global: g,
  window: g,
  RN$Bridgeless: true,
  RN$registerCallableModule: registerCallable,
  nativeModuleProxy: new Proxy({}, { get: (_, name) => (typeof name === 'string' ? nativeModule(name) : undefined) }),
  nativeFabricUIManager: fabric,
  // Views of the older kind tell only when asked what they take.
  RN$LegacyInterop_UIManager_getConstants: () => ({ RTCVideoView: pictures }),
  nativeLoggingHook: (text: string, level: number) => tell('log', { level, text }),
  expo,
});

const actions = {
  countAll,
  has,
  isReady,
  screen,
  ...gestures,
  ...system,
  connect,
  show,
  isInSight,
  start: () => void call('AppRegistry').runApplication('main', { initialProps: {}, rootTag: 11 }, 1),
  pick,
  choose,
  isChoosing,
  photographTooLate,
  tapWhileClosed,
  silence,
  addWidget,
  redrawWidget,
  widget,
  permit,
  plugIn,
  diary,
  heard,
  notifications,
  notify,
  memory,
  askedInVain,
};
export type Actions = typeof actions;

onOutside('do', async ({ id, name, args }) => {
  try {
    tell('done', { id, value: await (actions as any)[name](...args) });
  } catch (error) {
    tell('done', { id, error: (error as Error).message });
  }
});
