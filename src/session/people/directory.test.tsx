import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { AuthContext, type AuthContextValue } from '../auth';
import { fetchUserDirectory, usePeople, useUserDirectory } from './directory';
import { NAME_TO_COME } from './name-to-come';
import { forgetNames, useKnownNames } from './names';

const NAMES: Record<string, string | null> = { a: 'Ala Mak', b: 'Bartek Lis', nameless: null };
const server = vi.fn(async (url: string) => {
  const ids = new URL(url, 'http://school.test').searchParams.getAll('ids');
  return Response.json({ items: ids.map((id) => ({ id, displayName: NAMES[id] })) });
});

beforeEach(async () => {
  await forgetNames();
  server.mockClear();
  vi.stubGlobal('fetch', server);
});

const asked = () => server.mock.calls.map(([url]) => new URL(url, 'http://school.test').searchParams.getAll('ids'));

const session = { user: { uid: 'me', name: 'Maria Curie' } } as AuthContextValue;
function inSession() {
  const cache = new QueryClient();
  return ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={cache}>
      <AuthContext value={session}>{children}</AuthContext>
    </QueryClientProvider>
  );
}

test('names are asked for once each, 200 at a time', async () => {
  const ids = Array.from({ length: 450 }, (_, index) => `id${index}`);
  const entries = await fetchUserDirectory(['b', 'a', 'b', '', null, ...ids]);
  expect(entries.slice(0, 3)).toEqual([
    { id: 'b', fullName: 'Bartek Lis' },
    { id: 'a', fullName: 'Ala Mak' },
    { id: 'id0', fullName: null },
  ]);
  expect(server.mock.calls.map(([url]) => url.split('ids=').length - 1)).toEqual([200, 200, 52]);
});

test('the same people in another order are one look-up, and names stay while more are loaded', async () => {
  const { result, rerender } = renderHook(({ ids }: { ids: string[] }) => useUserDirectory(ids), {
    wrapper: inSession(),
    initialProps: { ids: ['b', 'a'] },
  });
  expect(result.current.isLoading).toBe(true);
  await vi.waitFor(() => expect(result.current.name('a')).toBe('Ala Mak'));
  rerender({ ids: ['a', 'b', ''] });
  expect(server).toHaveBeenCalledOnce();
  rerender({ ids: ['a', 'b', 'nameless'] });
  const shown = () => ['a', 'nameless', 'stranger'].map(result.current.name);
  expect(shown()).toEqual(['Ala Mak', NAME_TO_COME, undefined]);
  await vi.waitFor(() => expect(shown()).toEqual(['Ala Mak', undefined, undefined]));
  expect(server).toHaveBeenCalledTimes(2);
  // What is open may show somebody who has left the list beneath.
  rerender({ ids: [] });
  expect(shown()).toEqual(['Ala Mak', undefined, undefined]);
});

const useLists = (more: string[]) => [useUserDirectory(['b', 'a']), useUserDirectory(['b', ...more])];

test('people on several lists are asked for once, and together', async () => {
  const { result, rerender } = renderHook(useLists, { wrapper: inSession(), initialProps: ['nameless'] });
  const settled = () => vi.waitFor(() => expect(result.current.some(({ isLoading }) => isLoading)).toBe(false));
  await settled();
  rerender(['nameless', 'c']);
  await settled();
  expect(asked()).toEqual([['a', 'b', 'nameless'], ['c']]);
});

test.each([
  [503, 'Ala Mak'],
  [403, undefined],
])('a name that the school answered with %d at first is then %s', async (status, expected) => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', async () => Response.json({}, { status }));
  const { result } = renderHook(() => useUserDirectory(['a']), { wrapper: inSession() });
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  vi.stubGlobal('fetch', server);
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(result.current.name('a')).toBe(expected);
  vi.useRealTimers();
});

test('screens are drawn anew for a new name of their people, not for those of others', async () => {
  const ids = ['a', 'nameless'];
  const draw = vi.fn(() => useKnownNames(ids));
  renderHook(draw);
  await act(() => fetchUserDirectory(['b', 'nameless']));
  expect(draw).toHaveBeenCalledTimes(1);
  await act(() => fetchUserDirectory(['a']));
  expect(draw).toHaveBeenCalledTimes(2);
});

test('names once known are there at the next start without a connection, until the person leaves', async () => {
  await fetchUserDirectory(['b']);
  server.mockRejectedValue(new TypeError('Failed to fetch'));
  vi.resetModules();
  const names = await import('./names');
  const { useUserDirectory: useDirectory } = await import('./directory');
  await names.loadNames();
  const { result } = renderHook(() => useDirectory(['b', 'c']), { wrapper: inSession() });
  expect(['b', 'c'].map(result.current.name)).toEqual(['Bartek Lis', NAME_TO_COME]);
  await act(names.forgetNames);
  await names.loadNames();
  expect(result.current.name('b')).toBe(NAME_TO_COME);
});

test('the own name is known without asking', async () => {
  const { result } = renderHook(() => usePeople(['']), { wrapper: inSession() });
  await act(async () => {});
  expect([result.current.name('me'), result.current.initials('me')]).toEqual(['Maria Curie', 'MC']);
  expect([result.current.name('a'), result.current.initials('a'), result.current.name('')]).toEqual(
    Array.from({ length: 3 }),
  );
  expect(server).not.toHaveBeenCalled();
});
