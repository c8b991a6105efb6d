import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useDaysDrawn } from './days-drawn';

test('a usual week is drawn at once, a full one day by day; what stands stays when lessons are added', () => {
  const drawn = new Set<number>();
  const { rerender } = renderHook((tiles: null[][]) => void drawn.add(useDaysDrawn(tiles)), {
    initialProps: [] as null[][],
  });
  const show = (...lessons: number[]) => {
    drawn.clear();
    act(() => rerender(lessons.map((count) => Array<null>(count).fill(null))));
    return [...drawn];
  };
  show(0, 0, 0);
  expect(show(99, 1, 0)).toEqual([3]);
  expect(show(99, 1, 1)).toEqual([3]);
  show(0, 0, 0);
  expect(show(99, 1, 1)).toEqual([1, 2, 3]);
});
