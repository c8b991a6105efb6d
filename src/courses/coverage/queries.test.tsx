import { onlineManager, QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { useClassCoverage } from './queries';

vi.mock('#/session/auth', () => ({ useAuth: () => ({ user: { uid: 'zofia' } }) }));

test('nobody waits for the classes of a course without a connection', () => {
  const client = new QueryClient();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  onlineManager.setOnline(false);
  const { result } = renderHook(() => useClassCoverage('course'), { wrapper });
  expect(result.current.settled).toBe(true);
});
