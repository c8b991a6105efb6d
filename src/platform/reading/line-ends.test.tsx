import { act, renderHook } from '@testing-library/react';
import type { TextLayoutEvent } from 'react-native';
import { expect, test } from 'vitest';
import { useDotsAtEnds } from './line-ends.ts';

test.each([
  [['18:00 · Piątek'], ''],
  [['18:00 · ', 'Piątek · Ola · ', 'Fizyka'], '0 2'],
  [['18:00', 'Piątek · Ola'], ''],
])('of the lines %j the dots "%s" end one', (lines, ends) => {
  const { result } = renderHook(() => useDotsAtEnds(lines.join('')));
  const laidOut = { nativeEvent: { lines: lines.map((text) => ({ text })) } } as TextLayoutEvent;
  act(() => {
    result.current[1].onTextLayout?.(laidOut);
  });
  expect(result.current[0]).toBe(ends);
});
