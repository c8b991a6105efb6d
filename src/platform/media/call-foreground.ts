// Android lets an app go on with a call behind other apps only while a notification says so.

import { AppState, PermissionsAndroid, type Permission } from 'react-native';
import { createTurns } from '../turns';

const ID = 'pelvan-call';
const CHANNEL = 'call';

const load = () => import('react-native-notify-kit');
type Kit = Awaited<ReturnType<typeof load>>;

let isTaskKnown = false;
let isRunning = false;

/** The service's task waits for it, and keeps the app's timers going behind other apps until then. */
let callEnd = Promise.resolve();
let endCall = () => {};
function beginCall() {
  endCall();
  callEnd = new Promise((resolve) => {
    endCall = resolve;
  });
}

/** Without turns, a call that ends at once could leave its notification behind. */
const inTurn = createTurns();
const withKit = (work: (kit: Kit) => Promise<void>): Promise<void> =>
  inTurn(async () => {
    const kit = await load().catch(() => null);
    if (kit) await work(kit);
  });

/** The package reads both lines as HTML. */
const plain = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

const has = (permission: Permission) => PermissionsAndroid.check(permission);

/**
 * A service that names a type without having its permission ends the whole app. So does one that begins behind other
 * apps and wants to hear or see.
 */
async function permittedTypes({ AndroidForegroundServiceType: types }: Kit, isInFront: boolean) {
  if (!isInFront) return [types.FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK];
  return [
    types.FOREGROUND_SERVICE_TYPE_MEDIA_PLAYBACK,
    ...((await has('android.permission.RECORD_AUDIO')) ? [types.FOREGROUND_SERVICE_TYPE_MICROPHONE] : []),
    ...((await has('android.permission.CAMERA')) ? [types.FOREGROUND_SERVICE_TYPE_CAMERA] : []),
  ];
}

/** Shows the notification, or brings its text and its permissions up to date. Never fails. */
export const startCallForeground = (title: string, body: string): Promise<void> =>
  withKit(async (kit) => {
    const { default: notifications, AndroidImportance } = kit;
    if (!isRunning) beginCall();
    if (!isTaskKnown) {
      // The service lives as long as its task, which may begin when the call is over already.
      notifications.registerForegroundService(() => callEnd);
      isTaskKnown = true;
    }
    await notifications.createChannel({
      id: CHANNEL,
      name: 'Trwająca lekcja',
      importance: AndroidImportance.LOW,
      vibration: false,
    });
    const isInFront = AppState.currentState === 'active';
    // Behind other apps a service may not be started anew, but its text may change.
    const isTextOnly = isRunning && !isInFront;
    await notifications.displayNotification({
      id: ID,
      title: plain(title),
      body: plain(body),
      android: {
        channelId: CHANNEL,
        ongoing: true,
        onlyAlertOnce: true,
        smallIcon: 'notification_icon',
        pressAction: { id: 'default', launchActivity: 'default' },
        ...(!isTextOnly && { asForegroundService: true, foregroundServiceTypes: await permittedTypes(kit, isInFront) }),
      },
    });
    isRunning = true;
  }).catch((failure: unknown) => console.warn('[call] foreground service', failure));

/** Never fails. */
export const stopCallForeground = (): Promise<void> =>
  withKit(async ({ default: notifications }) => {
    if (!isRunning) return;
    isRunning = false;
    endCall();
    await notifications.stopForegroundService();
    await notifications.cancelNotification(ID);
  }).catch(() => {});
