// Tells each school where this device can be reached, and that it no longer can.
import { appClient, call, tenantClient } from '#/api/client';
import { messageOf } from '#/api/problems';
import { waitAtMost } from '#/api/requests/time-limit';
import {
  askPushPermission,
  canReceivePush,
  devicePushToken,
  pushPermission,
  removePushChannel,
  setPushChannel,
  type PushChannel,
} from '#/platform/system/push';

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
const UNREGISTER_LIMIT_MS = 3500;

const NO_PERMISSION = 'Brak zgody';

/** The system keeps the app from showing notifications. */
export const lacksPushPermission = (result: PushRegistrationResult) =>
  !result.ok && result.reason.startsWith(NO_PERMISSION);

let registeredToken: string | null = null;

const registerDevice = async (body: DeviceRegistration): Promise<void> => {
  await call(appClient().POST('/devices', { body }));
};

export const listDevices = async (): Promise<Device[]> =>
  (await call<{ items: Device[] }>(appClient().GET('/devices'))).items;

/** Without `tenantSub` the selected school is told; null names no school at all. */
async function unregisterDeviceByToken(
  token: string,
  { tenantSub, timeoutMs }: { tenantSub?: string | null; timeoutMs?: number } = {},
): Promise<void> {
  const client = tenantSub === undefined ? appClient() : tenantClient(tenantSub);
  const request = call(client.POST('/devices/unregister', { body: { token } }));
  await (timeoutMs === undefined ? request : waitAtMost(timeoutMs, request));
}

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

export async function ensurePushRegistration(): Promise<string | null> {
  const result = await registerPushWithReason();
  if (result.ok) return result.token;
  if (canReceivePush && !result.reason.startsWith(NO_PERMISSION)) console.warn('[push]', result.reason);
  return null;
}

async function currentToken(): Promise<string | null> {
  if (registeredToken) return registeredToken;
  return canReceivePush && (await pushPermissionGranted()) ? devicePushToken() : null;
}

/** Stops notifications from the given schools. Never fails, and never keeps a sign-out waiting for long. */
export async function unregisterPush(subs: readonly (string | null)[]): Promise<void> {
  const token = await waitAtMost(TOKEN_LIMIT_MS, currentToken()).catch(() => null);
  if (!token) return;
  const requests = [...new Set(subs)].map((tenantSub) =>
    unregisterDeviceByToken(token, { tenantSub, timeoutMs: REQUEST_LIMIT_MS }),
  );
  await waitAtMost(UNREGISTER_LIMIT_MS, Promise.allSettled(requests));
  registeredToken = null;
}
