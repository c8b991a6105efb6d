// The browser version gets no notifications from outside.
type Push = typeof import('./push');

export const canReceivePush: Push['canReceivePush'] = false;
const permission = async () => ({ granted: false, canAskAgain: false, status: 'denied' });
export const pushPermission: Push['pushPermission'] = permission;
export const askPushPermission: Push['askPushPermission'] = permission;
export const setPushChannel: Push['setPushChannel'] = async () => {};
export const removePushChannel: Push['removePushChannel'] = async () => {};
export const devicePushToken: Push['devicePushToken'] = async () => {
  throw new Error('No push in the browser');
};
export const showPushInForeground: Push['showPushInForeground'] = () => {};
export const onPushReceived: Push['onPushReceived'] = () => () => {};
export const onPushTapped: Push['onPushTapped'] = () => () => {};
export const lastTappedPush: Push['lastTappedPush'] = async () => null;
