import { beforeEach, expect, test, vi } from 'vitest';

const granted = { granted: true, canAskAgain: true, status: 'granted' };
const device = vi.hoisted(() => ({
  canReceivePush: true,
  pushPermission: vi.fn(),
  askPushPermission: vi.fn(),
  setPushChannel: vi.fn(),
  removePushChannel: vi.fn(),
  devicePushToken: vi.fn(),
  dropPushToken: vi.fn(),
}));
vi.mock('#/platform/system/push', () => device);
const kept = vi.hoisted(() => new Map<string, string>());
vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: async (key: string) => kept.get(key) ?? null,
    set: async (key: string, value: string) => void kept.set(key, value),
    remove: async (key: string) => void kept.delete(key),
  },
}));

const server = vi.fn<(url: string, request: RequestInit) => Promise<Response>>();
const told = () =>
  server.mock.calls.map(([url, { headers, body }]) => [
    url.replace(/.*\/devices/, ''),
    new Headers(headers).get('X-Pelvan-Tenant'),
    JSON.parse(body as string).token,
  ]);

beforeEach(async () => {
  vi.resetModules();
  vi.resetAllMocks();
  kept.clear();
  vi.stubGlobal('fetch', server);
  device.canReceivePush = true;
  device.pushPermission.mockResolvedValue(granted);
  device.removePushChannel.mockRejectedValue(new Error('no such channel'));
  device.devicePushToken.mockResolvedValue('native');
  server.mockImplementation(async () => new Response(null, { status: 204 }));
});
const push = () => import('./push');

test('registers the device, asking for permission only while the system still allows it', async () => {
  const { registerPushWithReason } = await push();
  device.pushPermission.mockResolvedValueOnce({ granted: false, canAskAgain: true, status: 'undetermined' });
  device.askPushPermission.mockResolvedValueOnce(granted);
  expect(await registerPushWithReason()).toEqual({ ok: true, token: 'native' });
  expect(device.setPushChannel).toHaveBeenCalledTimes(3);
  expect(told()).toEqual([['', null, 'native']]);

  device.pushPermission.mockResolvedValueOnce({ granted: false, canAskAgain: false, status: 'denied' });
  expect(await registerPushWithReason()).toMatchObject({
    ok: false,
    reason: expect.stringMatching(/^Brak zgody na powiadomienia \(denied\)\. Włącz je/),
  });
  expect(device.askPushPermission).toHaveBeenCalledOnce();
});

test.each([
  ['an emulator', () => (device.canReceivePush = false), 'Emulator nie dostaje tokenu push.', 0],
  [
    'no token',
    () => device.devicePushToken.mockRejectedValue(new Error('no Play services')),
    'Nie udało się pobrać tokenu push: no Play services',
    1,
  ],
  [
    'a refusal of the server',
    () => server.mockResolvedValue(new Response(null, { status: 409, statusText: 'Conflict' })),
    'Backend odrzucił rejestrację: Conflict',
    1,
  ],
])('says why it failed: %s', async (_, breakIt, reason, warnings) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { ensurePushRegistration, registerPushWithReason } = await push();
  breakIt();
  expect(await registerPushWithReason()).toEqual({ ok: false, reason });
  expect(await ensurePushRegistration()).toBeNull();
  expect(warn.mock.calls).toEqual(Array.from({ length: warnings }, () => ['[push]', reason]));
});

test('leaving tells each school once, and then the device asks for its token anew', async () => {
  const { registerPushWithReason, unregisterPush } = await push();
  await registerPushWithReason();
  server.mockClear();
  device.devicePushToken.mockResolvedValue('newer');
  await unregisterPush(['a', 'a', null]);
  await unregisterPush(['b']);
  expect(told()).toEqual([
    ['/unregister', 'a', 'native'],
    ['/unregister', null, 'native'],
    ['/unregister', 'b', 'newer'],
  ]);
});

test('where a school was not told of the leaving, the device takes another address before it registers again', async () => {
  const { registerPushWithReason, unregisterPush } = await push();
  await registerPushWithReason();
  server.mockResolvedValueOnce(new Response(null, { status: 503 }));
  device.dropPushToken.mockRejectedValue(new Error('no connection'));
  await unregisterPush(['a', 'b']);
  server.mockClear();
  expect(await registerPushWithReason()).toMatchObject({ ok: false });
  expect(server).not.toHaveBeenCalled();

  device.dropPushToken.mockImplementation(async () => device.devicePushToken.mockResolvedValue('newer'));
  expect(await registerPushWithReason()).toEqual({ ok: true, token: 'newer' });
  device.dropPushToken.mockClear();
  await unregisterPush(['a']);
  await registerPushWithReason();
  expect(device.dropPushToken).not.toHaveBeenCalled();
});

test('leaving never waits long', async () => {
  vi.useFakeTimers();
  const { unregisterPush } = await push();
  const hangs = new Promise<never>(() => {});
  for (const part of [server, device.devicePushToken]) {
    part.mockReturnValue(hangs);
    const left = unregisterPush(['a']);
    await vi.advanceTimersByTimeAsync(3000);
    await left;
  }
  vi.useRealTimers();
  expect(server).toHaveBeenCalledOnce();
});

const registrations = () => told().filter(([path]) => path === '').length;

test('a registration that has failed is made up for, once, and not for somebody who has left', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { ensurePushRegistration, makeUpPushRegistration, unregisterPush } = await push();
  server.mockRejectedValueOnce(new TypeError('Network request failed'));
  await ensurePushRegistration();
  await Promise.all([makeUpPushRegistration(), makeUpPushRegistration()]);
  await makeUpPushRegistration();
  expect(registrations()).toBe(2);

  server.mockRejectedValueOnce(new TypeError('Network request failed'));
  await ensurePushRegistration();
  await unregisterPush(['sowa']);
  await makeUpPushRegistration();
  expect(registrations()).toBe(3);
  expect(warn).toHaveBeenCalledTimes(2);
});
