import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { notices } from './notices';
import { useSheetWrite } from './sheet-write';

test('who closes a sheet before its write fails reads so in a toast, and not in the next opening', async () => {
  const reply = Promise.withResolvers<void>();
  const { result, rerender } = renderHook(useSheetWrite, { initialProps: true });
  await act(async () => void result.current.run({ send: () => reply.promise, failed: () => 'Nie udało się.' }));
  rerender(false);
  await act(async () => reply.reject(new Error('gone')));
  rerender(true);
  expect(notices.get()).toMatchObject({ title: 'Nie udało się.', tone: 'error' });
  expect(result.current).toMatchObject({ busy: null, error: null });
});
