// Notifications that reach the device from outside: permission, channels, the device's address, what came and was
// tapped.

import {
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  AndroidImportance,
  clearLastNotificationResponse,
  deleteNotificationChannelAsync,
  dismissAllNotificationsAsync,
  getDevicePushTokenAsync,
  getLastNotificationResponseAsync,
  getPermissionsAsync,
  requestPermissionsAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
  unregisterForNotificationsAsync,
  type Notification,
} from 'expo-notifications';
import { Platform } from 'react-native';
import { storage } from '../storage/storage';

type PushPermission = { granted: boolean; canAskAgain: boolean; status: string };
export type PushChannel = { id: string; name: string; description?: string; urgent?: boolean };
/** The sender's data stands in the content or in the trigger, depending on how it was sent. */
export type PushNotification = { id: string; content: { data?: unknown }; trigger: { payload?: unknown } | null };

const EMULATOR = /^(generic|unknown)|emulator|sdk_gphone|google_sdk|SDK built for|genymotion|vbox/i;

function isEmulator() {
  if (Platform.OS !== 'android') return false;
  const { Fingerprint, Model, Manufacturer } = Platform.constants;
  return EMULATOR.test(`${Fingerprint} ${Model} ${Manufacturer}`);
}

/** No notification reaches an emulator. */
export const canReceivePush: boolean = !isEmulator();

export const pushPermission = (): Promise<PushPermission> => getPermissionsAsync();
export const askPushPermission = (): Promise<PushPermission> => requestPermissionsAsync();

export async function setPushChannel({ id, name, description, urgent }: PushChannel): Promise<void> {
  await setNotificationChannelAsync(id, {
    name,
    importance: urgent ? AndroidImportance.HIGH : AndroidImportance.DEFAULT,
    ...(description && { description }),
    ...(urgent && { vibrationPattern: [0, 200] }),
  });
}
export const removePushChannel = (id: string): Promise<void> => deleteNotificationChannelAsync(id);

/** The address that the service sends this device's notifications to. */
export const devicePushToken = async (): Promise<string> => String((await getDevicePushTokenAsync()).data);

/** No service reaches the device under that address any more. Needs a connection; the next address is another one. */
export const dropPushToken = (): Promise<void> => unregisterForNotificationsAsync();

/** Takes away the notifications that lie in the system's tray. */
export const clearTray = (): Promise<void> => dismissAllNotificationsAsync();

/** Shows notifications also while the app is open. */
export const showPushInForeground = () =>
  setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: false,
    }),
  });

const pushOf = ({ request }: Notification): PushNotification => ({
  id: request.identifier,
  content: request.content,
  trigger: request.trigger as PushNotification['trigger'],
});

export function onPushReceived(listener: (push: PushNotification) => void): () => void {
  const subscription = addNotificationReceivedListener((notification) => listener(pushOf(notification)));
  return () => subscription.remove();
}

export function onPushTapped(listener: (push: PushNotification) => void): () => void {
  const subscription = addNotificationResponseReceivedListener(({ notification }) => listener(pushOf(notification)));
  return () => subscription.remove();
}

/** The id of the tap that started the app: Android may tell of it at the next starts too. */
let first: string | undefined;

/** The tap that started the app, if one did. */
export async function lastTappedPush(): Promise<PushNotification | null> {
  const response = await getLastNotificationResponseAsync();
  const push = response && pushOf(response.notification);
  first ??= push?.id;
  return push;
}

const OPENED = 'pelvan.push.opened';
const REMEMBERED = 20;
let opened: Promise<string[]> | undefined;

const readOpened = async (): Promise<string[]> => {
  try {
    return JSON.parse((await storage.get(OPENED)) ?? '[]') as string[];
  } catch {
    return [];
  }
};

/**
 * Whether a tap is to lead somewhere, which it does only once. Android tells of the tap that started the app again
 * whenever it makes the app's window anew, also days later, when the app comes back from the recent ones.
 */
export async function isNewTap({ id }: PushNotification): Promise<boolean> {
  clearLastNotificationResponse();
  const ids = await (opened ??= readOpened());
  if (ids.includes(id)) return false;
  ids.push(id);
  const kept = ids.filter((one, place) => one === first || place >= ids.length - REMEMBERED);
  storage.set(OPENED, JSON.stringify(kept)).catch(() => {});
  return true;
}

/** A tap that nobody has followed yet leads nowhere any more. */
export async function forgetTap(): Promise<void> {
  const push = await lastTappedPush();
  if (push) await isNewTap(push);
}
