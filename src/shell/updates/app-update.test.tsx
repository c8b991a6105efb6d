import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CallProvider, useCall } from '#/live/call';
import { useAppUpdate } from './app-update';

vi.mock('#/platform/build-config', () => ({ appVersion: '1.4.0' }));
vi.mock('#/platform/storage/storage', () => ({ storage: { get: async () => null } }));
vi.mock('./api', async () => {
  const { parseMobileConfig } = await import('./rules');
  return { fetchMobileConfig: async () => parseMobileConfig({ minVersion: '1.5' }) };
});

test('a required update waits for the end of a call', async () => {
  const { result } = renderHook(() => ({ kind: useAppUpdate().decision.kind, call: useCall() }), {
    wrapper: CallProvider,
  });
  act(() => result.current.call.open('s1'));
  await waitFor(() => expect(result.current.kind).toBe('deferred'));
  act(() => result.current.call.close('s1'));
  expect(result.current.kind).toBe('required');
});
