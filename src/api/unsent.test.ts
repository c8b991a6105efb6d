/*
 * Checks how typed but unsent work is kept: across a restart, between two tabs, and until the
 * person leaves. One Map stands for the device and outlives the module under test, while
 * `startApp` loads that module afresh, so a second call plays a restart or another tab. Saving
 * waits for a timer, so a test runs the fake timers, or calls something that saves at once, before
 * it starts the app again.
 */
import { beforeEach, expect, test, vi } from 'vitest';

/**
 * `vi.mock` is moved above the imports, so the Map its factory closes over has to be hoisted as
 * well.
 */
const device = vi.hoisted(() => new Map<string, string>());
vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, value: string) => void device.set(key, value),
    remove: async (key: string) => void device.delete(key),
  },
}));

const zofia = { uid: 'zofia', tid: 'sowa' };

async function startApp(person = zofia) {
  // Without the reset the import would give the same module again, with its entries still in
  // memory, and nothing would be proved about the device.
  vi.resetModules();
  const { unsent } = await import('./unsent');
  await unsent.restore(person);
  return unsent;
}

beforeEach(() => {
  device.clear();
  vi.useFakeTimers();
});

test('what was typed is there after the app has ended, for whoever typed it', async () => {
  const before = await startApp();
  before.set('homework/plotek', '34 me');
  before.set('homework/plotek', '34 metry');
  before.set('homework/waga', 'Kot');
  before.remove('homework/waga');
  await vi.runAllTimersAsync();
  before.set('message/kacper', 'Patrz:');
  // The last change has no timer run after it: `saveNow` alone has to bring it to the device.
  before.saveNow();

  const after = await startApp();
  const left = ['homework/plotek', 'homework/waga', 'message/kacper'].map(after.get);
  expect(left).toEqual(['34 metry', undefined, 'Patrz:']);
  // The stored owner is `sowa/zofia`, so for `sowa/antek` the same data counts as nothing left.
  expect((await startApp({ ...zofia, uid: 'antek' })).get('homework/plotek')).toBeUndefined();
});

test('what can’t be sent any more can still be read, and nobody is warned of it', async () => {
  const unsent = await startApp();
  unsent.set('homework/m/plotek', '34 metry');
  unsent.set('message/kacper', 'Patrz:');
  unsent.close((id) => id.startsWith('homework/'));
  unsent.remove('message/kacper');
  await vi.runAllTimersAsync();
  expect([unsent.isAny(), unsent.get('homework/m/plotek')]).toEqual([false, '34 metry']);
  expect((await startApp()).get('homework/m/plotek')).toBeUndefined();
  // Typing again takes the id out of the closed ones, so the work counts as unsent once more.
  unsent.set('homework/m/plotek', '35 metrów');
  expect(unsent.isAny()).toBe(true);
});

test('many drafts are kept, and the newest if they are too long for the device', async () => {
  const before = await startApp();
  for (let n = 0; n < 40; n++) before.set(`homework/${n}`, 'Tak.');
  await vi.runAllTimersAsync();
  expect((await startApp()).get('homework/0')).toBe('Tak.');
  // An entry takes 60,018 letters as JSON, and 900,000 have room for 14 of them, so 26 to 39 stay
  // and 0 is dropped.
  for (let n = 0; n < 40; n++) before.set(`homework/${n}`, 'a'.repeat(60_000));
  await vi.runAllTimersAsync();
  const after = await startApp();
  expect([0, 39].map((n) => after.get(`homework/${n}`) !== undefined)).toEqual([false, true]);
});

test('two tabs of a browser keep their work side by side', async () => {
  const [one, other] = [await startApp(), await startApp()];
  one.set('homework/plotek', '34 metry');
  await vi.runAllTimersAsync();
  other.set('message/kacper', 'Patrz:');
  // This tab never saw the homework, so its save has to read the device again and add only its own
  // change.
  other.rest();
  one.rest();
  const after = await startApp();
  expect(['homework/plotek', 'message/kacper'].map(after.get)).toEqual(['34 metry', 'Patrz:']);
});

test('it leaves with the person, also what was still to be saved', async () => {
  const unsent = await startApp();
  unsent.set('homework/plotek', '34 metry');
  await unsent.clear();
  await vi.runAllTimersAsync();
  expect([unsent.get('homework/plotek'), device.size]).toEqual([undefined, 0]);

  device.set('unsent-work', JSON.stringify({ owner: 'sowa/zofia', entries: [['homework/plotek', '34 metry']] }));
  const restoring = unsent.restore(zofia);
  // Clearing while the read is still under way sets the owner to null; `restore` sees that after
  // its wait and takes nothing up.
  void unsent.clear();
  await restoring;
  expect(unsent.get('homework/plotek')).toBeUndefined();
});
