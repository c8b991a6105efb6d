import { expect, test, vi } from 'vitest';
import { createRecents, RECENTS_KEY, RECENTS_MAX } from './recents';

function recentsWith(stored: string | null) {
  const kept = { get: vi.fn(async () => stored), set: vi.fn(async (_key: string, _value: string) => {}) };
  return { ...createRecents(kept), kept, saved: () => JSON.parse(kept.set.mock.lastCall![1]) as string[] };
}
const many = Array.from({ length: 30 }, (_, index) => String(index));

test.each([
  [JSON.stringify(many), many.slice(0, RECENTS_MAX)],
  ['["😀",1,"👍"]', ['😀', '👍']],
  ['{"a":1}', []],
  ['{', []],
  [null, []],
])('the stored %s is read as %o', async (stored, list) => expect(await recentsWith(stored).load()).toEqual(list));

test('the newest stands first, once, and the oldest goes', async () => {
  const recents = recentsWith(JSON.stringify(many));
  await Promise.all([recents.load(), recents.load()]);
  expect(recents.kept.get.mock.calls).toEqual([[RECENTS_KEY]]);
  recents.push('5');
  expect(recents.push('👍🏽').slice(0, 3)).toEqual(['👍🏽', '5', '0']);
  expect(recents.list()).toHaveLength(RECENTS_MAX);
  expect(recents.saved()).toEqual(recents.list());
});

test('one that is used before the list has come joins it', async () => {
  const recents = recentsWith('["👍","😀"]');
  recents.push('😀');
  expect(recents.kept.set).not.toHaveBeenCalled();
  expect(await recents.load()).toEqual(['😀', '👍']);
  expect(recents.saved()).toEqual(['😀', '👍']);
});

const fails = async () => Promise.reject(new Error('full'));
test('a device that keeps nothing still has its list', async () => {
  const recents = createRecents({ get: fails, set: fails });
  expect(await recents.load()).toEqual([]);
  expect(recents.push('😀')).toEqual(['😀']);
});
