import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useDaysDrawn } from './DayColumns';

test('a usual week is drawn at once, a full one by and by; what stands stays when lessons are added', () => {
  vi.useFakeTimers();
  const drawn = new Set<number>();
  const { rerender } = renderHook((tiles: null[][]) => void drawn.add(useDaysDrawn(tiles)), {
    initialProps: [] as null[][],
  });
  const show = (...lessons: number[]) => {
    drawn.clear();
    act(() => rerender(lessons.map((count) => Array<null>(count).fill(null))));
    while (vi.getTimerCount() > 0) act(() => void vi.runAllTimers());
    return [...drawn];
  };
  show(0, 0, 0, 0, 0);
  expect(show(99, 1, 0, 0, 0)).toEqual([5]);
  expect(show(99, 1, 1, 0, 0)).toEqual([5]);
  show(0, 0, 0, 0, 0);
  expect(show(99, 1, 1, 0, 0)).toEqual([1, 2, 4, 5]);
});
