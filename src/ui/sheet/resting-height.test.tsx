import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useRestingHeight } from './resting-height';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['has been laid out', 300, 300],
  ['has not been laid out yet', null, undefined],
])('a sheet that %s when it comes to rest', (_, laidOut, maxHeight) => {
  const { result } = renderHook(() => useRestingHeight('main'));
  if (laidOut) result.current.measure(laidOut);
  act(() => void vi.runAllTimers());
  expect(result.current.maxHeight).toBe(maxHeight);
});
