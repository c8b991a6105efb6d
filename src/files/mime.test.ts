import { expect, test } from 'vitest';
import { attachmentKind, isAcceptedAttachmentType, resolveMimeType } from './mime';
import { fileTypeLabel } from './type-label';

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

test.each([
  ['Skan.PDF', undefined, 'PDF'],
  ['dane.backup', 'application/zip; charset=utf-8', 'ZIP'],
  ['dane', 'application/x-foo', 'Plik'],
])('%s of type %s is labelled %s', (name, type, label) => expect(fileTypeLabel(name, type)).toBe(label));
