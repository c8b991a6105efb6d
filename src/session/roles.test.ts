import { expect, test } from 'vitest';
import { roleLabel } from './roles';

test.each([
  ['TENANT_OWNER', 'Właściciel'],
  ['TEACHER', 'Nauczyciel'],
  ['BILLING_MANAGER', 'Finanse'],
  ['STUDENT', 'Uczeń'],
  ['LIBRARIAN', 'LIBRARIAN'],
])('%s is called %s', (role, label) => expect(roleLabel(role)).toBe(label));
