// What happens to the app from outside: Back, links, notifications, the size of its window.

import { topDialog } from './dialogs.ts';
import { emit } from './events.ts';
import { expoModule } from './expo.ts';
import { dimensions, send, tellInsets, topModal, views, window } from './fabric.ts';
import { noteLink, noteTap } from './opening.ts';
import { sendThere } from './worklets.ts';

/** Android asks what lies on top: a dialog of its own, then a modal, and only then the app. */
export function goBack() {
  const dialog = topDialog();
  const modal = topModal();
  if (dialog) dialog.dismiss?.();
  else if (modal) send(modal, 'topRequestClose');
  else emit('hardwareBackPress', null);
}

export function openLink(url: string) {
  noteLink(url);
  emit('url', { url });
  expoModule('ExpoLinking').emit('onURLReceived', { url });
}

export function tapNotification(data: object) {
  expoModule('ExpoNotificationsEmitter').emit('onDidReceiveNotificationResponse', noteTap(data));
}

/** The phone is turned, or the app's window gets another size. */
export function resize(width: number, height: number) {
  Object.assign(window, { width, height });
  emit('didUpdateDimensions', dimensions());
  for (const view of views()) if (view.name === 'RNCSafeAreaProvider') tellInsets(view);
}

let barStyle = '';
export const setBarStyle = (style: string) => void (barStyle = style);
/** How the system draws clock and battery. */
export const statusBar = () => barStyle;

/** The soft keyboard comes up so high; 0 means that it goes. */
export function keyboard(height: number) {
  const isUp = height > 0;
  const event = { height, progress: Number(isUp), duration: 0, target: -1 };
  emit(`KeyboardController::keyboard${isUp ? 'WillShow' : 'WillHide'}`, event);
  for (const { name, tag } of views())
    if (name === 'KeyboardControllerView')
      for (const eventName of ['onKeyboardMoveStart', 'onKeyboardMove', 'onKeyboardMoveEnd'])
        sendThere(tag, eventName, { ...event, eventName });
  emit(`KeyboardController::keyboard${isUp ? 'DidShow' : 'DidHide'}`, event);
}
