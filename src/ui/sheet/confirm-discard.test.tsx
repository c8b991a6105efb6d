import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { finishing } from '#/api/stay';
import { useWriteRunner } from '#/api/write';
import { confirm } from '#/platform/dialogs';
import { confirmDiscard } from './confirm-discard';

vi.mock('#/platform/dialogs', () => ({ confirm: vi.fn(() => Promise.resolve(true)) }));

const question = () => {
  confirmDiscard();
  return vi.mocked(confirm).mock.lastCall?.[0].message;
};

test('nobody is promised that nothing will be saved while a form is; a message on its way is no form', async () => {
  const { promise: write, resolve: stored } = Promise.withResolvers<void>();
  void finishing(write);
  expect(question()).toBe('Wpisana treść i dodane pliki nie zostaną zapisane.');
  const { result } = renderHook(() => useWriteRunner());
  act(() => void result.current.run({ send: () => write, failed: () => null }));
  expect(question()).toBe('Trwa zapisywanie. Zmiany mogły już zostać zapisane.');
  await act(async () => stored());
  expect(question()).toBe('Wpisana treść i dodane pliki nie zostaną zapisane.');
});
