import { expect, test } from 'vitest';
import { fileTypeLabel, formatBytes, formatDuration, middleEllipsis } from './texts';

test.each([
  [0, '0 B'],
  [-5, '0 B'],
  [Infinity, '0 B'],
  [1023, '1023 B'],
  [1025, '1 KB'],
  [1536, '1,5 KB'],
  [5000, '4,88 KB'],
  [150_000, '146 KB'],
  [1_047_552, '1023 KB'],
  // Rounds to 1024 KB.
  [1_048_575, '1 MB'],
  [26_214_400, '25 MB'],
  [2048 * 1024 ** 4, '2048 TB'],
])('%i bytes are %s', (bytes, text) => expect(formatBytes(bytes)).toBe(text));

test('a length is read as minutes and seconds', () => {
  expect([0, 65.9, 3600, -1, NaN].map(formatDuration)).toEqual(['0:00', '1:05', '60:00', '0:00', '0:00']);
});

test.each([
  ['Skan.PDF', undefined, 'PDF'],
  ['dane.backup', 'application/zip; charset=utf-8', 'ZIP'],
  ['dane', 'application/x-foo', 'Plik'],
])('%s of type %s is labelled %s', (name, type, label) => expect(fileTypeLabel(name, type)).toBe(label));

test.each([
  ['sprawozdanie_koncowe_z_praktyk.pdf', 20, 'sprawozdan…aktyk.pdf'],
  ['sprawozdanie_koncowe_z_praktyk.pdf', 12, 'sprawo…k.pdf'],
  ['sprawozdanie_koncowe_z_praktyk.pdf', 9, 'spra….pdf'],
  ['notatki_z_lekcji.markdown', 16, 'notatk….markdown'],
  ['abcdefgh.pdf', 5, 'a…pdf'],
  ['abcdefghijklmnop', 10, 'abcde…mnop'],
  ['😀😀', 2, '😀😀'],
  ['abc', 1, '…'],
  ['abc', 0, ''],
])('%s in %i letters is %s', (name, max, short) => expect(middleEllipsis(name, max)).toBe(short));
