import { expect, test } from 'vitest';
import { withdrawalState, withdrawalValid } from './rules';

test('leaving a course', () => {
  expect(withdrawalValid('   ab', 'PRICE')).toBe(false);
  expect(withdrawalValid('abc', null)).toBe(false);
  expect(withdrawalValid(` ${'a'.repeat(2000)}`, 'PRICE')).toBe(false);
  const older = { enrollmentId: 'e', createdAt: '2027-01-01', status: 'ACCEPTED' };
  const newer = { enrollmentId: 'e', createdAt: '2027-02-01', status: 'PENDING' };
  expect(withdrawalState([older, newer], 'e')).toBe('PENDING');
  expect(withdrawalState([newer, { ...older, createdAt: '2027-03-01' }], 'e')).toBeNull();
  expect(withdrawalState([newer], 'other')).toBeNull();
});
