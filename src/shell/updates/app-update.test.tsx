import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CallProvider, useCall } from '#/live/call';
import { useAppUpdate } from './app-update';

vi.mock('#/platform/build-config', () => ({
  appVersion: '1.4.0',
  buildConfig: { apex: 'szkola.test', oidc: { issuer: 'https://id.test', clientId: 'app' } },
}));
vi.mock('#/platform/storage/storage', () => ({ storage: { get: async () => null } }));
vi.stubGlobal('fetch', async () => Response.json({ minVersion: '1.5' }));

test('a required update waits for the end of a call', async () => {
  const { result } = renderHook(() => ({ kind: useAppUpdate().decision.kind, call: useCall() }), {
    wrapper: CallProvider,
  });
  act(() => result.current.call.open('s1'));
  await waitFor(() => expect(result.current.kind).toBe('deferred'));
  act(() => result.current.call.close('s1'));
  expect(result.current.kind).toBe('required');
});
