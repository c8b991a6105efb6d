// What the app itself shows above other apps, the service that keeps it running behind them, and what came from
// outside.

import { note } from './diary.ts';
import { call, isInSight } from './events.ts';
import { pushAddress, tray } from './memory.ts';
import { network } from './online.ts';
import { isPermitted } from './permissions.ts';

type Notification = {
  id: string;
  title: string;
  body: string;
  android: { asForegroundService: boolean; foregroundServiceTypes?: number[] };
};

/** What the manifest says that the service is for, and what Android wants to have been permitted for it. */
const TYPES = new Map([
  [2, null],
  [64, 'CAMERA'],
  [128, 'RECORD_AUDIO'],
]);

const shown = new Map<string, Notification>();
export const notifications = () => [...shown.values()].map(({ title, body }) => `${title}\n${body}`);

let service: string | null = null;
let lastTask = 0;

function serve(notification: Notification): string {
  if (!isInSight()) throw new Error('ForegroundServiceStartNotAllowedException');
  const types = notification.android.foregroundServiceTypes ?? [...TYPES.keys()];
  for (const type of types) {
    const permission = TYPES.get(type);
    if (permission && !isPermitted(permission)) {
      // Nothing in the app can catch this.
      setTimeout(() => {
        throw new Error(`SecurityException: a service of type ${type} needs ${permission}`);
      }, 0);
    }
  }
  if (!service) {
    const name = 'app.notifee.foreground-service-headless-task';
    call('AppRegistry').startHeadlessTask(--lastTask, name, { notification });
  }
  service = notification.id;
  return ` of a service for ${types.join(', ')}`;
}

/** When the task of the service is done, the service is too. */
export const taskModule = {
  notifyTaskFinished: (task: number) => {
    note('task ended');
    if (task === lastTask) end();
  },
};

function end() {
  if (!service) return;
  note('service ended');
  shown.delete(service);
  service = null;
}

export const notificationModule = {
  getConstants: () => ({ ANDROID_API_LEVEL: 36 }),
  displayNotification: async (notification: Notification) => {
    const { asForegroundService } = notification.android;
    note(`notification${asForegroundService ? serve(notification) : ''}`);
    shown.set(notification.id, notification);
  },
  stopForegroundService: async () => end(),
  cancelAllNotificationsWithIds: async (ids: string[]) => ids.forEach((id) => shown.delete(id)),
};

/** Notifications from outside: Android shows them by itself while the app is closed. */
export const notify = (text: string) => tray.set(text, text);
export const presenter = { dismissAllNotificationsAsync: async () => tray.keys().forEach(tray.remove) };

/** An address that is given up is followed by another. The service behind it has to hear of that. */
export const pushTokens = {
  getDevicePushTokenAsync: async () => `push-token-${pushAddress.get('number') ?? 1}`,
  unregisterForNotificationsAsync: async () => {
    if (!network().isConnected) throw new Error('Unregistering for notifications failed: SERVICE_NOT_AVAILABLE');
    pushAddress.set('number', String(Number(pushAddress.get('number') ?? 1) + 1));
  },
};
