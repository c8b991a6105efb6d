import { expect, test } from 'vitest';
import { safeFileName } from './names';

const long = 'ż'.repeat(200);

test.each([
  ['Praca domowa (2).pdf', 'Praca domowa (2).pdf'],
  ['../../etc/passwd', '_.._etc_passwd'],
  ['a:\n*b?.txt', 'a_b_.txt'],
  [' .ukryty. . ', 'ukryty'],
  ['...', 'plik'],
  ['', 'plik'],
  [`${long}.JPEG`, `${'ż'.repeat(145)}.jpeg`],
  [`${long}.notanextension`, 'ż'.repeat(150)],
  [`${'a'.repeat(149)}😀.txt`, `${'a'.repeat(146)}.txt`],
  [`${'a'.repeat(145)}😀${long}.txt`, `${'a'.repeat(145)}.txt`],
])('%s becomes %s', (name, safe) => expect(safeFileName(name)).toBe(safe));
