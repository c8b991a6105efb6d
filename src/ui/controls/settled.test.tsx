import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useSettled } from './settled';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('what has come to its place by itself takes no press for a moment; what a person has opened does at once', () => {
  const { result, rerender } = renderHook(([shown, step]) => useSettled(shown!, step), {
    initialProps: ['move message more', 'main'],
  });
  expect(result.current).toBe(true);
  rerender(['absent done', 'main']);
  expect(result.current).toBe(false);
  act(() => void vi.advanceTimersByTime(900));
  expect(result.current).toBe(true);
  rerender(['back', 'more']);
  expect(result.current).toBe(true);
});
