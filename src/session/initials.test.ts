import { expect, test } from 'vitest';
import { initialsOf } from './initials';

test.each([
  [' Łucja  Maria Żak ', 'ŁŻ'],
  ['ola', 'OL'],
  ['Q', 'Q'],
  ['  ', '?'],
])('%s is %s', (name, initials) => expect(initialsOf(name)).toBe(initials));
