import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createTokenManager, isFresh, retryDelayMs } from './token-manager';
import type { TokenOutcome, TokenSet } from './token-request';

const NOW = 1_000_000;
const LIFE_MS = 300_000;
const tokensOf = (turn: number, expiresAt = NOW + LIFE_MS): TokenSet => ({
  accessToken: `access${turn}`,
  refreshToken: `refresh${turn}`,
  expiresAt,
});
const STALE = tokensOf(0, NOW);

let stored: TokenSet | null;
let savesThatFail = 0;
let turn = 0;
const spent = new Set<string>();

/** An issuer that takes each refresh token once. */
const requestRefresh = vi.fn(async (refreshToken: string): Promise<TokenOutcome> => {
  if (spent.has(refreshToken)) return { kind: 'invalid', reason: 'invalid_grant' };
  spent.add(refreshToken);
  return { kind: 'ok', tokens: tokensOf(++turn) };
});

const holder = (options: Partial<Parameters<typeof createTokenManager>[0]> = {}) =>
  createTokenManager({
    load: async () => stored,
    save: async (tokens) => {
      if (savesThatFail-- > 0) throw new Error('disk full');
      stored = tokens;
    },
    remove: async () => {
      stored = null;
    },
    requestRefresh,
    now: () => NOW,
    ...options,
  });

beforeEach(() => {
  stored = STALE;
  savesThatFail = 0;
  turn = 0;
  spent.clear();
  requestRefresh.mockClear();
});

test('calls that meet a stale set at once send one refresh request, and everyone gets the new set', async () => {
  const manager = holder();
  const listener = vi.fn();
  manager.subscribe(() => {
    throw new Error('a broken listener');
  });
  manager.subscribe(listener);
  const results = await Promise.all([manager.getValid(), manager.getValid(), manager.peek()]);
  expect(results).toEqual([{ kind: 'ok', tokens: tokensOf(1) }, { kind: 'ok', tokens: tokensOf(1) }, tokensOf(1)]);
  expect(requestRefresh.mock.calls).toEqual([['refresh0']]);
  expect(listener.mock.calls).toEqual([[tokensOf(1)]]);
});

describe('two holders of one storage', () => {
  test.each([
    ['fresh: it is taken over', tokensOf(7), tokensOf(7), ['refresh0']],
    ['stale too: it is renewed', tokensOf(7, NOW), tokensOf(1), ['refresh0', 'refresh7']],
  ])('the other one has spent the refresh token, and its new set is %s', async (_, others, result, requests) => {
    spent.add('refresh0');
    const manager = holder({
      requestRefresh: (refreshToken) => {
        if (refreshToken === 'refresh0') stored = others;
        return requestRefresh(refreshToken);
      },
    });
    expect(await manager.getValid()).toEqual({ kind: 'ok', tokens: result });
    expect(requestRefresh.mock.calls.flat()).toEqual(requests);
    expect(stored).toEqual(result);
  });

  test('holders that wait for each other never spend a refresh token twice', async () => {
    let last: Promise<unknown> = Promise.resolve();
    const exclusively = <T>(run: () => Promise<T>) => {
      const result = last.then(run);
      last = result;
      return result;
    };
    const [first, second] = [holder({ exclusively }), holder({ exclusively })];
    expect(await Promise.all([first.getValid(), second.getValid()])).toEqual([
      { kind: 'ok', tokens: tokensOf(1) },
      { kind: 'ok', tokens: tokensOf(1) },
    ]);
    expect(requestRefresh).toHaveBeenCalledOnce();
  });
});

test('a refused refresh token ends the sign-in', async () => {
  spent.add('refresh0');
  const manager = holder();
  const listener = vi.fn();
  manager.subscribe(listener);
  expect(await manager.getValid()).toEqual({ kind: 'invalid', reason: 'invalid_grant' });
  expect(listener.mock.calls).toEqual([[null]]);
  expect(await manager.getValid()).toEqual({ kind: 'none' });
});

test('a set without a refresh token ends with its access token', async () => {
  stored = { accessToken: 'only', expiresAt: NOW };
  expect(await holder().getValid()).toEqual({ kind: 'invalid', reason: 'no_refresh_token' });
  expect(stored).toBeNull();
});

test('an issuer out of reach changes nothing, and all who wait learn of it at once', async () => {
  const hangs = vi.fn(async (): Promise<TokenOutcome> => ({ kind: 'transient', reason: 'timeout' }));
  const manager = holder({ requestRefresh: hangs });
  const calls = Array.from({ length: 50 }, () => manager.refresh({ staleAccessToken: 'access0' }));
  for (const result of await Promise.all(calls))
    expect(result).toEqual({ kind: 'transient', reason: 'timeout', tokens: STALE });
  expect(hangs).toHaveBeenCalledOnce();
  expect(stored).toEqual(STALE);
  await manager.getValid();
  expect(hangs).toHaveBeenCalledTimes(2);
});

test('storage that cannot be read signs nobody out, and the next call works again', async () => {
  const load = vi
    .fn(async () => stored)
    .mockRejectedValueOnce(new Error('locked'))
    .mockRejectedValueOnce('locked');
  const manager = holder({ load });
  await expect(manager.peek()).rejects.toThrow('storage_read: locked');
  expect(await manager.getValid()).toEqual({ kind: 'transient', reason: 'storage_read: locked', tokens: null });
  expect(await manager.getValid()).toMatchObject({ kind: 'ok' });
});

describe('a renewed set that cannot be saved', () => {
  const AT_ONCE = { force: true };

  test('is used instead of the spent one in storage, and saved as soon as that works', async () => {
    const manager = holder();
    savesThatFail = 5;
    expect(await manager.getValid()).toEqual({ kind: 'ok', tokens: tokensOf(1) });
    expect(stored).toEqual(STALE);
    expect(await manager.refresh(AT_ONCE)).toEqual({ kind: 'ok', tokens: tokensOf(2) });
    expect(requestRefresh.mock.calls.flat()).toEqual(['refresh0', 'refresh1']);
    expect(await manager.peek()).toEqual(tokensOf(2));
    expect(stored).toEqual(tokensOf(2));
  });

  test('gives way to what another holder has stored since', async () => {
    const manager = holder();
    savesThatFail = 2;
    await manager.getValid();
    stored = tokensOf(7);
    expect(await manager.getValid()).toEqual({ kind: 'ok', tokens: tokensOf(7) });
    stored = null;
    expect(await manager.getValid()).toEqual({ kind: 'none' });
  });
});

test.each([
  ['the stored token was refused', tokensOf(0), { staleAccessToken: 'access0' }, 1],
  ['the refused token has been replaced', tokensOf(0), { staleAccessToken: 'older' }, 0],
  ['the refused token has been replaced by one that is stale too', STALE, { staleAccessToken: 'older' }, 1],
  ['someone insists', tokensOf(0), { force: true }, 1],
  ['nobody insists and the set is fresh', tokensOf(0), {}, 0],
])('refresh when %s', async (_, tokens, options, requests) => {
  stored = tokens;
  expect(await holder().refresh(options)).toMatchObject({ kind: 'ok' });
  expect(requestRefresh).toHaveBeenCalledTimes(requests);
});

test('a sign-in that cannot be kept fails and reaches nobody', async () => {
  const manager = holder();
  const listener = vi.fn();
  manager.subscribe(listener);
  savesThatFail = 1;
  await expect(manager.store(tokensOf(1))).rejects.toThrow('disk full');
  expect(listener).not.toHaveBeenCalled();
});

test('signing out forgets the set, whatever becomes of the last step and of the removal', async () => {
  const manager = holder({ remove: () => Promise.reject(new Error('locked')) });
  const listener = vi.fn();
  const lastStep = vi.fn(() => Promise.reject(new Error('offline')));
  manager.subscribe(listener);
  await manager.clear(lastStep);
  expect(lastStep.mock.calls).toEqual([[STALE]]);
  expect(listener.mock.calls).toEqual([[null]]);
});

test('a set is fresh while more than a minute is left; retries wait longer and longer', () => {
  expect([60_000, 60_001].map((left) => isFresh(tokensOf(1, NOW + left), NOW))).toEqual([false, true]);
  expect([-1, 0, 1, 4, 5, 9].map(retryDelayMs)).toEqual([10_000, 10_000, 20_000, 160_000, 300_000, 300_000]);
});
