import { act, cleanup, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { classOf, ThemeProvider, useTheme } from './theme';

const stored = vi.hoisted(() => new Map<string, string>());
const device = vi.hoisted(() => ({ scheme: 'light' as 'light' | 'dark' | null }));

vi.mock('#/platform/storage/storage', () => ({
  storage: {
    get: async (key: string) => stored.get(key) ?? null,
    set: async (key: string, value: string) => void stored.set(key, value),
  },
}));
vi.mock('react-native', async (original) => ({ ...(await original<object>()), useColorScheme: () => device.scheme }));

const start = async () => {
  const { result } = renderHook(useTheme, { wrapper: ThemeProvider });
  await act(async () => {});
  return result;
};

test.each([
  [599, 'compact'],
  [600, 'medium'],
  [839, 'medium'],
  [840, 'expanded'],
])('calls a window of %i %s', (width, cls) => {
  expect(classOf(width)).toBe(cls);
});

test.each([
  [undefined, 'light', 'light'],
  [undefined, null, 'dark'],
  ['dark', 'light', 'dark'],
  ['Dark', 'light', 'light'],
] as const)('with the choice %s on a %s device is %s', async (choice, scheme, shown) => {
  stored.clear();
  if (choice) stored.set('pelvan-theme', choice);
  device.scheme = scheme;
  expect((await start()).current.scheme).toBe(shown);
});

test('keeps a choice for the next start', async () => {
  stored.clear();
  device.scheme = 'dark';
  const theme = await start();
  act(() => theme.current.setMode('light'));
  expect(theme.current.scheme).toBe('light');
  cleanup();
  expect((await start()).current).toMatchObject({ mode: 'light', scheme: 'light' });
});
