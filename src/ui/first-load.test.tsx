import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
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
