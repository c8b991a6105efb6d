import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { confirm } from '#/platform/dialogs';
import { useChangeSchool, useQuickSignOut, useSignOut } from './leaving';

const { auth, phone } = vi.hoisted(() => ({
  auth: { signOut: vi.fn(), clearTenant: vi.fn() },
  phone: { unsent: undefined as string | undefined },
}));
vi.mock('#/session/auth', () => ({ useAuth: () => auth }));
vi.mock('#/messaging/outbox/unsent', () => ({ unsentWarning: () => phone.unsent }));
vi.mock('#/platform/dialogs', () => ({ confirm: vi.fn(async () => false) }));

test.each([
  ['signing out', useSignOut, auth.signOut, true],
  ['signing out where there is little else to do', useQuickSignOut, auth.signOut, false],
  ['changing the school', useChangeSchool, auth.clearTenant, false],
])('%s asks before messages are lost', async (_, useWayOut, leave, asksAlways) => {
  vi.clearAllMocks();
  const { result } = renderHook(useWayOut);
  phone.unsent = undefined;
  await result.current();
  expect(confirm).toHaveBeenCalledTimes(asksAlways ? 1 : 0);
  expect(leave).toHaveBeenCalledTimes(asksAlways ? 0 : 1);
  phone.unsent = 'Wiadomości zostaną usunięte.';
  await result.current();
  expect(confirm).toHaveBeenLastCalledWith(expect.objectContaining({ message: phone.unsent }));
  expect(leave).toHaveBeenCalledTimes(asksAlways ? 0 : 1);
});
