import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { unsent } from '#/api/unsent';
import { attachmentStore } from '#/messaging/drafts/store';
import type { OutgoingMessage } from '#/messaging/outbox/outgoing';
import { confirm } from '#/platform/dialogs';
import { useUnsavedInput } from '#/platform/window/unsaved';
import { useChangeSchool, useQuickSignOut, useSignOut } from './leaving';

const { auth, call } = vi.hoisted(() => ({
  auth: { signOut: vi.fn(), clearTenant: vi.fn() },
  call: { warning: undefined as string | undefined },
}));
vi.mock('#/session/auth', () => ({ useAuth: () => auth }));
vi.mock('#/live/call', () => ({ callWarning: () => call.warning }));
vi.mock('#/platform/dialogs', () => ({ confirm: vi.fn(async () => false) }));

const message = { conversationId: 'c', tempId: 'm' } as OutgoingMessage;

test.each([
  ['signing out', useSignOut, auth.signOut, true],
  ['signing out where there is little else to do', useQuickSignOut, auth.signOut, false],
  ['changing the school', useChangeSchool, auth.clearTenant, false],
])('%s asks before anything is lost, and names it all', async (_, useWayOut, leave, asksAlways) => {
  vi.clearAllMocks();
  const { result } = renderHook(useWayOut);
  const asked = async () => {
    await result.current();
    return vi
      .mocked(confirm)
      .mock.lastCall?.[0].message?.split('\n\n')
      .map((loss) => /^\S+ \S+/.exec(loss)?.[0]);
  };
  // What was typed and taken back is nothing to lose.
  unsent.set('homework/plotek', ' ');
  unsent.set('report/today', { note: '', chips: [] });
  await result.current();
  expect(confirm).toHaveBeenCalledTimes(asksAlways ? 1 : 0);
  expect(leave).toHaveBeenCalledTimes(asksAlways ? 0 : 1);

  unsent.set('homework/plotek', '34 metry');
  expect(await asked()).toEqual(['Niewysłane teksty,']);
  unsent.remove('homework/plotek');
  const form = renderHook(() => useUnsavedInput(['text'], () => {}));
  attachmentStore.setOutbox('c', () => [message]);
  call.warning = 'Lekcja trwa.';
  expect(await asked()).toEqual(['Wiadomości, które', 'Niewysłane teksty,', 'Lekcja trwa.']);
  form.unmount();
  attachmentStore.setOutbox('c', () => [{ ...message, serverId: 's' }]);
  expect(await asked()).toEqual(['Lekcja trwa.']);
  call.warning = undefined;
  expect(leave).toHaveBeenCalledTimes(asksAlways ? 0 : 1);
});
