import { expect, test } from 'vitest';
import { newQueuedFile } from '../upload';
import { checkStudentFile, selectStudentFiles, studentFileKind, summarizeFiles, type StudentFileItem } from './rules';
import { fileMeta, rejectionMessage, rejectionsNotice } from './texts';

const EMPTY = { count: 0, totalBytes: 0 };

test.each([
  ['praca.gif', 10, EMPTY, 'type'],
  ['Makefile', 10, EMPTY, 'type'],
  ['skrypt.sh.', 10, EMPTY, 'type'],
  ['praca.odp', 0, EMPTY, 'empty'],
  ['foto.png', 10_485_761, EMPTY, 'size'],
  ['praca.pdf', 10_485_761, EMPTY, null],
  ['praca.pdf', 26_214_401, EMPTY, 'size'],
  ['praca.pdf', 10, { count: 10, totalBytes: 0 }, 'count'],
  ['praca.pdf', 3_000_000, { count: 9, totalBytes: 50_000_000 }, 'total'],
  ['praca.pdf', 10, { count: 9, totalBytes: 50_000_000 }, null],
])('%s of %i bytes beside %o: %s', (name, size, others, reason) =>
  expect(checkStudentFile({ name, size }, others)).toBe(reason),
);

test('a picture is weighed once it was made smaller', () => {
  const photo = { name: 'skan.JPG', size: 0 };
  expect([checkStudentFile(photo, EMPTY), checkStudentFile(photo, EMPTY, undefined, { skipImageSize: true })]).toEqual([
    'empty',
    null,
  ]);
});

test('of a batch, what is there already is passed over', () => {
  const [here, other, wrong] = [
    { name: 'a.pdf', size: 1 },
    { name: 'a.pdf', size: 2 },
    { name: 'a.gif', size: 1 },
  ] as const;
  expect(selectStudentFiles([here], [here, other, wrong, other])).toEqual({
    accepted: [other],
    rejected: [{ name: 'a.gif', reason: 'type' }],
  });
});

test('a recording is known by its name', () => {
  expect(['a.M4A', 'a.mp3', 'a.webp', 'a.pdf'].map((name) => studentFileKind(name))).toEqual([
    'AUDIO',
    'AUDIO',
    'IMAGE',
    'DOCUMENT',
  ]);
});

test('refusals name the file and the limit', () => {
  expect([
    rejectionMessage('size', 'foto.png'),
    rejectionMessage('size', 'praca.pdf'),
    rejectionMessage('total', 'praca.pdf'),
    rejectionsNotice([]),
    rejectionsNotice(['a', 'b', 'c'].map((name) => ({ name, reason: 'empty' }))),
  ]).toEqual([
    'foto.png: za duży plik. Limit to 10 MB.',
    'praca.pdf: za duży plik. Limit to 25 MB.',
    'praca.pdf: razem pliki nie mogą przekroczyć 50 MB.',
    null,
    'a: plik jest pusty. Pominięto jeszcze 2.',
  ]);
});

const item = (changes: Partial<StudentFileItem>): StudentFileItem => ({
  ...newQueuedFile({ localId: 'a', uri: '', name: 'a', mimeType: '', size: 524_288, kind: 'FILE' }),
  kind: 'AUDIO',
  ...changes,
});

test.each<[Partial<StudentFileItem>, string]>([
  [{}, 'Przygotowuję…'],
  [{ status: 'uploading', progress: 0.426 }, 'Wysyłam 43%'],
  [{ status: 'error' }, 'Nie udało się wysłać.'],
  [{ status: 'done', durationSec: 65 }, '1:05 · 512 KB'],
  [{ status: 'done', durationSec: 0 }, '512 KB'],
  [{ status: 'done', kind: 'DOCUMENT', durationSec: 65 }, '512 KB'],
])('%o reads "%s"', (changes, text) => expect(fileMeta(item(changes))).toBe(text));

test('a form is ready when nothing is on its way and nothing failed', () => {
  const done = item({ status: 'done', attachmentId: 'f1' });
  expect(summarizeFiles([done, item({ status: 'done' })])).toEqual({
    count: 2,
    busy: false,
    failed: false,
    ready: true,
    attachmentIds: ['f1'],
    totalBytes: 1_048_576,
  });
  expect(summarizeFiles([done, item({})])).toMatchObject({ busy: true, ready: false });
  expect(summarizeFiles([done, item({ status: 'error' })])).toMatchObject({ failed: true, ready: false });
});
