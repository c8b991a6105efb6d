// The browser version gets no notifications from outside.
type Push = typeof import('./push');

const unavailable = () => Promise.reject(new Error('No push in the browser'));

export const canReceivePush: Push['canReceivePush'] = false;
export const pushPermission: Push['pushPermission'] = unavailable;
export const askPushPermission: Push['askPushPermission'] = unavailable;
export const setPushChannel: Push['setPushChannel'] = unavailable;
export const removePushChannel: Push['removePushChannel'] = unavailable;
export const devicePushToken: Push['devicePushToken'] = unavailable;
export const dropPushToken: Push['dropPushToken'] = unavailable;
export const clearTray: Push['clearTray'] = async () => {};
export const showPushInForeground: Push['showPushInForeground'] = () => {};
export const onPushReceived: Push['onPushReceived'] = () => () => {};
export const onPushTapped: Push['onPushTapped'] = () => () => {};
export const lastTappedPush: Push['lastTappedPush'] = async () => null;
export const isNewTap: Push['isNewTap'] = async () => true;
export const forgetTap: Push['forgetTap'] = async () => {};
