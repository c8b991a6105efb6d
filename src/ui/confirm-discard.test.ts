import { expect, test, vi } from 'vitest';
import { finishing } from '../api/stay';
import { confirm } from '../platform/dialogs';
import { confirmDiscard } from './confirm-discard';

vi.mock('../platform/dialogs', () => ({ confirm: vi.fn(() => Promise.resolve(true)) }));

const question = () => {
  confirmDiscard();
  return vi.mocked(confirm).mock.lastCall?.[0].message;
};

test('nobody is promised that nothing will be saved while something is', async () => {
  const { promise: write, resolve: stored } = Promise.withResolvers<void>();
  void finishing(write);
  expect(question()).toBe('Trwa zapisywanie. Zmiany mogły już zostać zapisane.');
  stored();
  await write;
  expect(question()).toBe('Wpisana treść i dodane pliki nie zostaną zapisane.');
});
