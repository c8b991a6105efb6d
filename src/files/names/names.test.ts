import { expect, test } from 'vitest';
import { safeFileName } from '#/platform/files/file-name';
import { fileExtension, replaceExtension, storedExtension } from './extension';
import { photoFileName, voiceFileName } from './made';
import { middleEllipsis } from './shorten';

const long = 'a'.repeat(200);

test.each([
  ['Praca domowa (2).pdf', 'Praca domowa (2).pdf'],
  ['../../etc/passwd', '_.._etc_passwd'],
  ['  ..Raport: 3/4?.pdf  ', 'Raport_ 3_4_.pdf'],
  ['a:\n*b?.txt', 'a_b_.txt'],
  ['...', 'plik'],
  ['', 'plik'],
  [`${long}.PDF`, `${'a'.repeat(146)}.pdf`],
  [`${long}.notanextension`, 'a'.repeat(150)],
  // A phone counts bytes: two for such a letter, four for such a picture.
  [`${'ż'.repeat(200)}.JPEG`, `${'ż'.repeat(97)}.jpeg`],
  [`${'a'.repeat(145)}😀${long}.txt`, `${'a'.repeat(145)}.txt`],
])('%s is stored as %s', (name, safe) => expect(safeFileName(name)).toBe(safe));

test.each([
  ['Notes.PDF', 'pdf', 'pdf'],
  ['.profile', '', ''],
  ['README', '', ''],
  ['skrypt.sh.', '', 'sh'],
  [`${'a'.repeat(147)}.sh${long}`, `sh${long}`, 'sh'],
  [`${'a'.repeat(146)}.sh.${long}`, long, 'sh'],
])('%s ends in "%s", and once stored in "%s"', (name, extension, stored) => {
  expect([fileExtension(name), storedExtension(name)]).toEqual([extension, stored]);
});

test('names for what comes without one', () => {
  const time = new Date(2025, 2, 7, 9, 5, 3);
  expect(photoFileName('image/png', time)).toBe('IMG_20250307_090503.png');
  expect(photoFileName('image/x-odd', time)).toBe('IMG_20250307_090503.jpg');
  expect(voiceFileName(time)).toBe('nagranie-20250307-0905.m4a');
  expect([replaceExtension('skan.heic', 'jpeg'), replaceExtension('', 'png')]).toEqual(['skan.jpg', 'zdjecie.png']);
});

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
