import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { GAP_KEYS } from '#/api/live/events';
import { AuthContext, type AuthContextValue } from './auth';
import { useEventStream } from './event-stream';

class FakeSocket extends EventTarget {
  readonly sent: string[] = [];
  closedWith?: number;
  constructor(
    readonly url: string,
    readonly headers: Record<string, string>,
  ) {
    super();
    sockets.push(this);
  }
  send = (text: string) => void this.sent.push(text);
  close = (code: number) => void (this.closedWith = code);
  frame = (frame: object) =>
    this.dispatchEvent(new MessageEvent('message', { data: JSON.stringify({ channel: 'user:u', ...frame }) }));
  event = (type: string, payload = {}) => this.frame({ op: 'message', type, payload });
}
const sockets = vi.hoisted((): FakeSocket[] => []);
vi.mock('#/platform/socket', () => ({
  openSocketWithHeaders: (url: string, headers: Record<string, string>) => new FakeSocket(url, headers),
}));
vi.mock('./env', () => ({ realtimeUrl: () => 'wss://api.test/ws' }));

const refreshSession = vi.fn();
const session = (change: object = {}): AuthContextValue =>
  Object.assign({} as AuthContextValue, {
    accessToken: 'first',
    user: { uid: 'u', isStaff: false, tenantId: 't' },
    tenant: { sub: 'sowa', tid: 't' },
    apiBaseUrl: 'https://api.test',
    refreshSession,
    ...change,
  });

beforeEach(() => {
  sockets.length = 0;
  refreshSession.mockClear();
});

async function listen(start: AuthContextValue) {
  const cache = new QueryClient();
  const invalidate = vi.spyOn(cache, 'invalidateQueries');
  let value = start;
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={cache}>
      <AuthContext value={value}>{children}</AuthContext>
    </QueryClientProvider>
  );
  const { rerender } = renderHook(useEventStream, { wrapper });
  await act(async () => {});
  sockets[0]?.dispatchEvent(new Event('open'));
  return {
    refreshed: () => invalidate.mock.calls.map(([filter]) => filter?.queryKey?.[0]),
    change: async (next: AuthContextValue) => {
      value = next;
      await act(async () => rerender());
    },
  };
}

test('staff hear their school too, and events refresh what they concern', async () => {
  const { refreshed } = await listen(session({ user: { uid: 'u', isStaff: true, tenantId: 't' } }));
  const [socket] = sockets;
  expect(socket).toMatchObject({ url: 'wss://api.test/ws?token=first', headers: { 'X-Pelvan-Tenant': 'sowa' } });
  expect(socket!.sent.map((frame) => JSON.parse(frame).channel)).toEqual(['user:u', 'tenant:t']);
  socket!.event('ai.artifact.published');
  expect(refreshed()).toEqual(['ai-artifacts']);
  socket!.event('tenant_status');
  expect(refreshSession).toHaveBeenCalledOnce();
});

test('what staff do themselves comes on both channels, and is read again once', async () => {
  vi.useFakeTimers();
  const { refreshed } = await listen(session({ user: { uid: 'u', isStaff: true, tenantId: 't' } }));
  for (const id of ['e1', 'e2']) {
    for (const channel of ['user:u', 'tenant:t'])
      sockets[0]!.frame({ op: 'message', channel, type: 'ai.artifact.published', event_id: id, payload: {} });
    vi.advanceTimersByTime(1000);
  }
  vi.useRealTimers();
  expect(refreshed()).toEqual(['ai-artifacts', 'ai-artifacts']);
});

test('a new access token opens a new connection, and signing out closes it', async () => {
  const { change } = await listen(session());
  await change(session({ accessToken: 'second' }));
  expect(sockets.map(({ url, closedWith }) => [url.split('=')[1], closedWith])).toEqual([
    ['first', 1000],
    ['second', undefined],
  ]);
  await change(session({ accessToken: null, user: null }));
  expect(sockets.map(({ closedWith }) => closedWith)).toEqual([1000, 1000]);
});

test.each([
  ['something', 8, GAP_KEYS.flat()],
  ['nothing', 7, []],
])('when %s has happened while the access token was renewed, the person sees it', async (_, seq, keys) => {
  const { change, refreshed } = await listen(session());
  sockets[0]!.frame({ op: 'subscribed', seq: 7 });
  await change(session({ accessToken: 'second' }));
  sockets[1]!.dispatchEvent(new Event('open'));
  sockets[1]!.frame({ op: 'subscribed', seq });
  expect(refreshed()).toEqual(keys);
});
