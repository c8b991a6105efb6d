import { act, renderHook } from '@testing-library/react';
import { PixelRatio } from 'react-native';
import { expect, test, vi } from 'vitest';
import { useTextScale } from './font-scale.ts';

test('texts on the screen follow a new font size', () => {
  const size = vi.spyOn(PixelRatio, 'getFontScale').mockReturnValue(1);
  const { result } = renderHook(useTextScale);
  size.mockReturnValue(1.5);
  act(() => void window.dispatchEvent(new Event('resize')));
  expect(result.current).toBe(1.5);
});
