// What the person lets the app do. Asked for the first time, they say yes.

import { note } from './diary.ts';

type Permission = 'CAMERA' | 'RECORD_AUDIO' | 'POST_NOTIFICATIONS';

const answers = new Map<string, boolean>();
/** The switches in the phone's settings. */
export const permit = (permission: Permission, on: boolean) => void answers.set(permission, on);

const nameOf = (permission: string) => permission.replace('android.permission.', '');
export const isPermitted = (permission: string) => answers.get(nameOf(permission)) ?? false;

/** Android shows a question only once. */
function ask(permission: string): boolean {
  const name = nameOf(permission);
  if (!answers.has(name)) {
    answers.set(name, true);
    note(`asked for ${name}`);
  }
  return isPermitted(name);
}

/** The same, as Expo's modules put it. */
const reply = (permission: Permission) => {
  const granted = isPermitted(permission);
  const canAskAgain = granted || !answers.has(permission);
  return { status: granted ? 'granted' : canAskAgain ? 'undetermined' : 'denied', granted, canAskAgain };
};
export const reading = (permission: Permission) => async () => reply(permission);
export const asking = (permission: Permission) => async () => {
  ask(permission);
  return reply(permission);
};

export const permissionModule = {
  checkPermission: async (permission: string) => isPermitted(permission),
  requestPermission: async (permission: string) => (ask(permission) ? 'granted' : 'never_ask_again'),
};
