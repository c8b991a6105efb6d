import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { beginStay, endStay } from '#/api/stay';
import type { PushNotification } from '#/platform/system/push';
import { AuthContext, type AuthContextValue } from '#/session/auth';
import { router } from '../../../test/router';
import { getPendingLink, setPendingLink } from './intent';
import { usePushEvents } from './push-events';

const device = vi.hoisted(() => ({
  tapped: (_push: PushNotification) => {},
  lastTap: null as PushNotification | null,
  opened: new Set<string>(),
  confirm: vi.fn(async () => true),
  alert: vi.fn(async () => {}),
}));
vi.mock('#/platform/dialogs', () => device);
vi.mock('#/platform/system/push', () => ({
  showPushInForeground: () => {},
  onPushReceived: () => () => {},
  onPushTapped: (listener: typeof device.tapped) => {
    device.tapped = listener;
    return () => {
      device.tapped = () => {};
    };
  },
  lastTappedPush: async () => device.lastTap,
  isNewTap: async ({ id }: PushNotification) => !device.opened.has(id) && device.opened.add(id),
}));
vi.mock('#/session/env', () => ({ env: { apex: 'pelvan.example' } }));
vi.mock('#/widgets/refresh', () => ({ refreshWidgets: async () => {} }));

const push = (id: string, data: Record<string, string>): PushNotification => ({ id, content: { data }, trigger: null });
const memberships = [
  { sub: 'sowa', tid: 't1', roles: [], name: 'Akademia Sowa' },
  { sub: 'pogaduchy', tid: 't2', roles: [], name: 'Pogaduchy' },
];
/** Called once the other school begins to load. */
let isSelected = () => {};
const selectTenant = vi.fn(() => new Promise<void>((resolve) => (isSelected = resolve)));

/** The hook as the app's gate holds it. `tenantId` is the school of the loaded user, if there is one. */
function open(tenantId: string | null, isOpen: boolean) {
  const state = { tenantId, isOpen };
  const cache = new QueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => {
    const user = state.tenantId ? { tenantId: state.tenantId, isStaff: false } : null;
    const auth = { user, memberships, selectTenant, tenantLabel: ({ name }: { name?: string }) => name };
    return (
      <QueryClientProvider client={cache}>
        <AuthContext value={auth as unknown as AuthContextValue}>{children}</AuthContext>
      </QueryClientProvider>
    );
  };
  const hook = renderHook(() => usePushEvents(state.isOpen), { wrapper });
  return async (next: Partial<typeof state>) => {
    Object.assign(state, next);
    await act(async () => hook.rerender());
  };
}

beforeEach(() => {
  vi.clearAllMocks();
  device.lastTap = null;
  device.opened.clear();
  setPendingLink(null);
});
const lesson = { type: 'LESSON_REMINDER', lessonId: 'l1' };

test('the tap that started the app waits until the app shows, and opens once', async () => {
  device.lastTap = push('p1', lesson);
  const change = open(null, false);
  await change({ tenantId: 't1' });
  expect(router.navigate).not.toHaveBeenCalled();

  await change({ isOpen: true });
  expect(router.navigate).toHaveBeenCalledExactlyOnceWith('/lessons/l1', { withAnchor: true });

  await act(async () => device.tapped(push('p1', lesson)));
  await change({ isOpen: false });
  await change({ isOpen: true });
  expect(router.navigate).toHaveBeenCalledOnce();
});

test('a push of another school opens there, after the answer and once that school has loaded', async () => {
  const change = open('t1', true);
  const message = { type: 'MESSAGE_RECEIVED', conversationId: 'c1', tenantId: 't2' };
  await act(async () => device.tapped(push('p2', message)));
  expect(device.confirm).toHaveBeenCalledWith({
    title: 'Inna szkoła',
    message: 'Ta wiadomość dotyczy innej szkoły: Pogaduchy.',
    confirm: 'Przełącz',
  });
  expect(selectTenant).toHaveBeenCalledWith(memberships[1]);

  await change({ tenantId: null, isOpen: false });
  isSelected();
  await change({ tenantId: 't2' });
  expect(router.navigate).not.toHaveBeenCalled();
  await change({ isOpen: true });
  expect(router.navigate).toHaveBeenCalledExactlyOnceWith('/messages/c1', { withAnchor: true });
});

test('what was asked for in another school is not for whoever comes next', async () => {
  const change = open('t1', true);
  await act(async () => device.tapped(push('p5', { ...lesson, tenantId: 't2' })));
  await change({ tenantId: null, isOpen: false });
  isSelected();
  await change({});
  endStay();
  beginStay();
  await change({ tenantId: 't2', isOpen: true });
  expect(router.navigate).not.toHaveBeenCalled();
  expect(getPendingLink()).toBeNull();
});

test('a school that was opened by another answer meanwhile shows the screen at once', async () => {
  const change = open('t1', true);
  const answer = Promise.withResolvers<boolean>();
  device.confirm.mockReturnValueOnce(answer.promise);
  await act(async () => device.tapped(push('p6', { ...lesson, tenantId: 't2' })));
  await change({ tenantId: 't2' });
  await act(async () => answer.resolve(true));
  expect(selectTenant).not.toHaveBeenCalled();
  expect(router.navigate).toHaveBeenCalledExactlyOnceWith('/lessons/l1', { withAnchor: true });
});

test('"Anuluj" leaves everything as it is', async () => {
  open('t1', true);
  device.confirm.mockResolvedValueOnce(false);
  await act(async () => device.tapped(push('p3', { ...lesson, tenantId: 't2' })));
  expect(selectTenant).not.toHaveBeenCalled();
  expect(router.navigate).not.toHaveBeenCalled();
});

test('a push of a foreign school only says so', async () => {
  open('t1', true);
  await act(async () => device.tapped(push('p4', { ...lesson, tenantId: 't9' })));
  expect(device.alert).toHaveBeenCalledWith({
    title: 'Inna szkoła',
    message: 'To powiadomienie dotyczy szkoły, do której nie masz dostępu na tym koncie.',
  });
  expect(router.navigate).not.toHaveBeenCalled();
});

test('a link waits for the app, and is taken once', async () => {
  setPendingLink({ href: '/lessons', tenantSub: 'sowa' });
  const change = open('t1', false);
  await change({});
  expect(getPendingLink()).not.toBeNull();
  await change({ isOpen: true });
  expect(getPendingLink()).toBeNull();
  expect(router.dismissTo).toHaveBeenCalledExactlyOnceWith('/lessons');

  await act(async () => setPendingLink({ href: '/learn', tenantSub: 'pogaduchy' }));
  expect(device.confirm).toHaveBeenCalledWith(
    expect.objectContaining({ message: 'Ten link dotyczy innej szkoły: Pogaduchy.' }),
  );
});
