/*
 * Pins down initials for padded, short and empty names, and for one to come.
 */
import { expect, test } from 'vitest';
import { initialsOf } from './initials';
import { NAME_TO_COME } from './name-to-come';

test.each([
  [' Łucja  Maria Żak ', 'ŁŻ'],
  ['ola', 'OL'],
  ['Q', 'Q'],
  ['  ', '?'],
  [NAME_TO_COME, ''],
])('%s is %s', (name, initials) => expect(initialsOf(name)).toBe(initials));
