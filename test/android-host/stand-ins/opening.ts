// What the app was opened with. Android begins its window with the link or the notification of the first time, also
// after it has ended the app, and hands over a newer one later.

import { task } from './memory.ts';
import { settings } from './settings.ts';

if (task.get('link') === null) task.set('link', settings.link ?? '');
export const firstLink = task.get('link') || null;
let link = settings.link ?? firstLink;
export const noteLink = (url: string) => void (link = url);
export const linking = { getLinkingURL: () => link, clearInitialURL: () => void (link = null) };

type Tap = ReturnType<typeof tapOf>;
const tapOf = (data: object) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: {
    date: Date.now(),
    request: { identifier: String(Math.random()), content: { title: '', body: '', data }, trigger: null },
  },
});
let tap: Tap | null = JSON.parse(task.get('notification') ?? 'null');
export const noteTap = (data: object) => (tap = tapOf(data));
export const taps = { getLastNotificationResponse: () => tap, clearLastNotificationResponse: () => void (tap = null) };

/** Taps a notification while the app is closed: the next start finds it, and each one after it again. */
export const tapWhileClosed = (data: object) => task.set('notification', JSON.stringify(tapOf(data)));
