import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useFirstLoad } from './first-load';

test('only the first load is waited for, and that of something else', () => {
  const { result, rerender } = renderHook(([isLoading, of]: [boolean, string?]) => useFirstLoad(isLoading, of), {
    initialProps: [true, 'maths'],
  });
  const waits = [result.current];
  for (const props of [
    [false, 'maths'],
    [true, 'maths'],
    [true, 'physics'],
    [false, 'physics'],
  ] as const) {
    rerender([...props]);
    waits.push(result.current);
  }
  expect(waits).toEqual([true, false, false, true, false]);
});

test('nothing waits for a stalled reply', () => {
  vi.useFakeTimers();
  const { result } = renderHook(() => useFirstLoad(true));
  expect(result.current).toBe(true);
  act(() => void vi.advanceTimersByTime(10_000));
  expect(result.current).toBe(false);
  vi.useRealTimers();
});
