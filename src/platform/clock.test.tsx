import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isoDate } from '#/ui/dates';
import { useTimed } from './clock';

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-02T23:59:40') }));
afterEach(() => void vi.useRealTimers());

test('hundreds of views wait for the time with one timer, which ends with the last of them', () => {
  const days = Array.from({ length: 300 }, () => renderHook(() => useTimed(isoDate)));
  expect(vi.getTimerCount()).toBe(1);
  act(() => void vi.advanceTimersByTime(30_000));
  expect(new Set(days.map(({ result }) => result.current))).toEqual(new Set(['2026-03-03']));

  const [last, ...others] = days;
  others.forEach(({ unmount }) => unmount());
  expect(vi.getTimerCount()).toBe(1);
  last!.unmount();
  expect(vi.getTimerCount()).toBe(0);
});

test('after a night out of sight the day is right at once', () => {
  const { result } = renderHook(() => useTimed(isoDate));
  vi.setSystemTime(new Date('2026-03-03T07:00'));
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  expect(result.current).toBe('2026-03-03');
});
