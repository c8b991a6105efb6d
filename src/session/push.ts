// Tells each school where this device can be reached, and that it no longer can.

import { appClient, call, callList, tenantClient } from '#/api/client';
import { messageOf } from '#/api/problems';
import { waitAtMost } from '#/api/requests/time-limit';
import {
  askPushPermission,
  canReceivePush,
  devicePushToken,
  dropPushToken,
  pushPermission,
  removePushChannel,
  setPushChannel,
  type PushChannel,
} from '#/platform/system/push';
import { createMark } from './mark';

type DeviceRegistration = { platform: 'ANDROID'; token: string };
export type Device = { id: string; platform: string; lastSeenAt: string };
type PushRegistrationResult = { ok: true; token: string } | { ok: false; reason: string };

const CHANNELS: PushChannel[] = [
  { id: 'default', name: 'Ogólne' },
  { id: 'lessons', name: 'Lekcje', description: 'Przypomnienia i zmiany terminów', urgent: true },
  { id: 'bookings', name: 'Prośby o termin', description: 'Prośby, propozycje i decyzje', urgent: true },
];
const RETIRED_CHANNEL = 'ai';

const TOKEN_LIMIT_MS = 3000;
const REQUEST_LIMIT_MS = 3000;

const NO_PERMISSION = 'Brak zgody';

/** The system keeps the app from showing notifications. */
export const lacksPushPermission = (result: PushRegistrationResult) =>
  !result.ok && result.reason.startsWith(NO_PERMISSION);

let registeredToken: string | null = null;

/** Set while a school may still send here what is for somebody who has left: the device has to change its address. */
const oldAddress = createMark('pelvan.push.old-address');
let changing: Promise<boolean> | null = null;

async function changeAddress(): Promise<boolean> {
  if (!canReceivePush || !(await oldAddress.isSet())) return true;
  try {
    await dropPushToken();
    await oldAddress.clear();
    return true;
  } catch {
    return false;
  }
}

/** Gives up an old address, if there is one: without a connection that fails, and is to be tried again. Never fails. */
export function giveUpOldAddress(): Promise<boolean> {
  changing ??= changeAddress().finally(() => (changing = null));
  return changing;
}

/** Somebody has gone without a word to the schools: the device changes its address as soon as it can. */
export async function leaveAddress(): Promise<void> {
  if (!canReceivePush) return;
  registeredToken = null;
  await oldAddress.set();
  void giveUpOldAddress();
}

const registerDevice = async (body: DeviceRegistration): Promise<void> => {
  await call(appClient().POST('/devices', { body }));
};

export const listDevices = () => callList<Device>(appClient().GET('/devices'));

async function ensureChannels(): Promise<void> {
  await Promise.all([...CHANNELS.map(setPushChannel), removePushChannel(RETIRED_CHANNEL).catch(() => {})]);
}

/** Null when the device cannot be asked. */
export const pushPermissionGranted = (): Promise<boolean | null> =>
  pushPermission().then(
    ({ granted }) => granted,
    () => null,
  );

export async function registerPushWithReason(): Promise<PushRegistrationResult> {
  if (!canReceivePush) return { ok: false, reason: 'Emulator nie dostaje tokenu push.' };
  let permission = await pushPermission();
  if (!permission.granted && permission.canAskAgain) permission = await askPushPermission();
  if (!permission.granted)
    return {
      ok: false,
      reason: `${NO_PERMISSION} na powiadomienia (${permission.status}). Włącz je w ustawieniach systemu: Ustawienia → Aplikacje → pelvan → Powiadomienia.`,
    };
  await ensureChannels();
  if (!(await giveUpOldAddress())) return { ok: false, reason: 'Nie udało się odnowić tokenu push.' };
  let token: string;
  try {
    token = await devicePushToken();
  } catch (failure) {
    return { ok: false, reason: `Nie udało się pobrać tokenu push: ${messageOf(failure)}` };
  }
  try {
    await registerDevice({ platform: 'ANDROID', token });
  } catch (failure) {
    return { ok: false, reason: `Backend odrzucił rejestrację: ${messageOf(failure)}` };
  }
  registeredToken = token;
  return { ok: true, token };
}

/** This device can receive notifications, but the school doesn't know of it. */
let isMissed = false;

export async function ensurePushRegistration(): Promise<string | null> {
  isMissed = false;
  const result = await registerPushWithReason();
  if (result.ok) return result.token;
  isMissed = canReceivePush;
  if (isMissed && !lacksPushPermission(result)) console.warn('[push]', result.reason);
  return null;
}

/**
 * Makes up for a registration that has failed, also for want of a permission that was given since in the phone's
 * settings. Apps stay open for days. Never asks for it, and never fails.
 */
export async function makeUpPushRegistration(): Promise<void> {
  if (isMissed && (await pushPermissionGranted()) && isMissed) await ensurePushRegistration().catch(() => {});
}

async function currentToken(): Promise<string | null> {
  if (registeredToken) return registeredToken;
  return canReceivePush && (await pushPermissionGranted()) ? devicePushToken() : null;
}

const unregisterDeviceByToken = (token: string, tenantSub: string | null): Promise<boolean> =>
  call(tenantClient(tenantSub).POST('/devices/unregister', { body: { token } })).then(
    () => true,
    () => false,
  );

/** Stops notifications from the given schools. Never fails, and never keeps a sign-out waiting for long. */
export async function unregisterPush(subs: readonly (string | null)[]): Promise<void> {
  if (!canReceivePush) return;
  isMissed = false;
  // The app may be closed before the schools have replied.
  await oldAddress.set();
  const token = await waitAtMost(TOKEN_LIMIT_MS, currentToken()).catch(() => null);
  const schools = token ? [...new Set(subs)] : [];
  const replies = schools.map((tenantSub) => waitAtMost(REQUEST_LIMIT_MS, unregisterDeviceByToken(token!, tenantSub)));
  const haveStopped = (await Promise.all(replies)).every(Boolean);
  registeredToken = null;
  if (token && haveStopped) await oldAddress.clear();
  else void giveUpOldAddress();
}
