import { expect, test } from 'vitest';
import { safeFileName } from '#/platform/files/file-name';
import { attachmentKind, fileExtension, isAcceptedAttachmentType, resolveMimeType, storedExtension } from './mime';

test.each([
  ['scan.PDF', undefined, 'application/pdf'],
  ['photo', 'image/JPG; q=1', 'image/jpeg'],
  ['notes.md', 'application/octet-stream', 'text/markdown'],
  ['page.txt', 'text/html', 'text/html'],
  ['data.bin', 'binary/octet-stream', 'application/octet-stream'],
  ['a.xyz', 'application/x-foo', 'application/x-foo'],
  ['a.constructor', '', 'application/octet-stream'],
  ['nagranie', 'audio/mp4', 'audio/m4a'],
])('%s declared as %s is %s', (name, declared, type) => expect(resolveMimeType(name, declared)).toBe(type));

test.each([
  ['praca.pdf', 'application/pdf', true],
  ['nagranie.m4a', 'audio/mp4', true],
  ['run.sh', 'text/plain', false],
  ['run.sh.', 'text/plain', false],
  ['page.txt', 'text/html', false],
  ['rysunek.svg', 'image/png', false],
  ['dane.bin', 'application/octet-stream', false],
])('%s declared as %s may be sent: %s', (name, declared, accepted) =>
  expect(isAcceptedAttachmentType(name, declared)).toBe(accepted),
);

test('pictures are what the service shows as pictures', () => {
  expect(['image/heic', 'image/pjpeg', 'image/svg+xml', 'video/mp4'].map(attachmentKind)).toEqual([
    'IMAGE',
    'IMAGE',
    'FILE',
    'FILE',
  ]);
});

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
