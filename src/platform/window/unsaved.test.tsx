import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { confirm } from '../dialogs';
import { hasUnsavedInput, mayLeave, useUnsavedInput, type Unsaved } from './unsaved';

vi.mock('../dialogs', () => ({ confirm: vi.fn() }));

test.each<[Unsaved[], string | undefined]>([
  [[], undefined],
  [['text'], 'Wpisana treść nie zostanie zapisana.'],
  [['files'], 'Dodane pliki nie zostaną zapisane.'],
  [['text', 'files'], 'Wpisana treść i dodane pliki nie zostaną zapisane.'],
  [['text', 'choice'], 'Zmiany nie zostaną zapisane.'],
])('with %j in a form, what leads away asks: %s', async (holds, question) => {
  vi.mocked(confirm).mockReset().mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  const close = vi.fn(() => rerender([]));
  const { rerender } = renderHook((held: readonly Unsaved[]) => useUnsavedInput(held, close), { initialProps: holds });
  expect(await mayLeave(() => true)).toBe(!question);
  expect(close).not.toHaveBeenCalled();
  expect(await mayLeave(() => true)).toBe(true);
  expect(vi.mocked(confirm).mock.lastCall?.[0].message).toBe(question);
  expect([close.mock.calls.length, hasUnsavedInput()]).toEqual([question ? 1 : 0, false]);
});

test('a form that stays where it is neither asks nor closes', async () => {
  vi.mocked(confirm).mockReset();
  const close = vi.fn();
  const { unmount } = renderHook(() => useUnsavedInput(['text'], close));
  expect(await mayLeave(() => false)).toBe(true);
  expect([vi.mocked(confirm).mock.calls.length, close.mock.calls.length, hasUnsavedInput()]).toEqual([0, 0, true]);
  unmount();
});
