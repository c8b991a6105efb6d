import { expect, test, vi } from 'vitest';
import { finishing } from '../api/stay';
import { confirm } from '../platform/dialogs';
import { confirmDiscard } from './confirm-discard';

vi.mock('../platform/dialogs', () => ({ confirm: vi.fn(() => Promise.resolve(true)) }));

test('nobody is promised that nothing will be saved while something is', async () => {
  const asked = () => vi.mocked(confirm).mock.lastCall?.[0].message;
  let stored = () => {};
  const write = finishing(new Promise<void>((resolve) => (stored = resolve)));
  confirmDiscard();
  expect(asked()).toBe('Trwa zapisywanie. Zmiany mogły już zostać zapisane.');
  stored();
  await write;
  confirmDiscard();
  expect(asked()).toBe('Wpisana treść i dodane pliki nie zostaną zapisane.');
});
