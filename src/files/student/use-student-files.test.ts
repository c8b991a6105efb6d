import { beforeEach, expect, test, vi } from 'vitest';
import { ApiError } from '#/api/problems';
import { deleteLocalFile, sizeOf } from '#/platform/files/local-files';
import { takeRecoveredPhotos } from '../pick';
import type { PickedFile } from '../picked-file';
import { prepareImage } from '../prepare-image';
import { classifySubmissionUpload } from './api';
import { DEFAULT_STUDENT_FILE_POLICY } from './rules';
import { createStudentFiles, type FormOfFiles } from './use-student-files';

vi.mock('#/platform/files/local-files');
vi.mock('../prepare-image');
vi.mock('../pick');

const upload = vi.fn<FormOfFiles['upload']>();
const open = () => createStudentFiles({ assignmentId: 'a1', policy: DEFAULT_STUDENT_FILE_POLICY, upload });
type Form = ReturnType<typeof open>;

const file = (name: string, size = 10): PickedFile => ({
  localId: `${name} ${size}`,
  uri: `file:///${name}`,
  name,
  mimeType: '',
  size,
  kind: 'FILE',
});
const shown = ({ items }: Form) => items.get().map(({ name, status }) => `${name} ${status}`);
const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  vi.resetAllMocks();
  upload.mockResolvedValue({ id: 'f1' });
  vi.mocked(prepareImage).mockImplementation(async (picked) => picked);
  vi.mocked(sizeOf).mockResolvedValue(512);
});

test('of a pick, good files are sent for the task, and one line tells of the others', async () => {
  const form = open();
  const huge = file('skan.jpg', 14_000_000);
  vi.mocked(prepareImage).mockImplementation(async (picked) => (picked === huge ? { ...picked, size: 900 } : picked));
  await form.addPicked([file('a.pdf'), file('a.pdf'), file('b.gif'), huge, file('c.png', 11_000_000)]);
  await settled();
  expect(shown(form)).toEqual(['a.pdf done', 'skan.jpg done']);
  expect(form.notice.get()).toEqual({ text: 'b.gif: ten typ pliku nie jest obsługiwany. Pominięto jeszcze 1.' });
  expect(upload.mock.calls.map(([task, { name }]) => `${task} ${name}`)).toEqual(['a1 a.pdf', 'a1 skan.jpg']);
});

test('a recording is deleted from the device once it was sent, or when it is refused', async () => {
  const form = open();
  await form.addVoice({ uri: 'file:///1.m4a', durationSec: 65 });
  await settled();
  expect(form.items.get()).toMatchObject([{ status: 'done', kind: 'AUDIO', durationSec: 65, attachmentId: 'f1' }]);

  vi.mocked(sizeOf).mockResolvedValue(0);
  await form.addVoice({ uri: 'file:///2.m4a', durationSec: 1 });
  expect(form.notice.get()?.text).toMatch(/^nagranie-.*: plik jest pusty\.$/);
  expect(vi.mocked(deleteLocalFile).mock.calls).toEqual([['file:///1.m4a'], ['file:///2.m4a']]);
});

test('a form that is full names what it left out, and leaves a recording to whoever made it', async () => {
  const form = open();
  const names = Array.from({ length: 13 }, (_, index) => `${index + 1}.pdf`);
  await form.addPicked(names.map((name) => file(name)));
  expect(form.notice.get()?.text).toBe('11.pdf: możesz dodać najwyżej 10 plików. Pominięto jeszcze 2.');
  const voice = { uri: 'file:///1.m4a', durationSec: 5 };
  expect(await form.addVoice(voice)).toBe(false);
  expect(deleteLocalFile).not.toHaveBeenCalled();
  form.remove(form.items.get()[0]!.localId);
  expect(await form.addVoice(voice)).toBe(true);
  expect(form.items.get().at(-1)).toMatchObject({ kind: 'AUDIO', uri: voice.uri });
});

test('what comes after the form was emptied or closed is not sent', async () => {
  const form = open();
  const prepared = Promise.withResolvers<PickedFile>();
  vi.mocked(prepareImage).mockReturnValueOnce(prepared.promise);
  const adding = form.addPicked([file('a.pdf'), file('b.pdf')]);
  form.reset();
  prepared.resolve(file('a.pdf'));
  await adding;

  const photos = Promise.withResolvers<PickedFile[]>();
  vi.mocked(takeRecoveredPhotos).mockReturnValueOnce(photos.promise);
  const recovering = form.recover('a2');
  expect(takeRecoveredPhotos).toHaveBeenCalledWith('practice-files:a2');
  form.reset();
  photos.resolve([file('c.pdf')]);
  await recovering;
  expect([shown(form), upload.mock.calls]).toEqual([[], []]);
});

test.each<[unknown, string]>([
  [
    new ApiError('', 409, { detail: 'assignment_overdue' }),
    'Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.',
  ],
  [new ApiError('', 413, { code: 'file_too_large' }), 'Plik jest za duży.'],
  [new ApiError('', 413), 'Plik jest za duży. Limit to 25 MB.'],
  // No conversation is meant here.
  [new ApiError('', 404), 'Nie udało się wysłać pliku.'],
  [new ApiError('', 404, { code: 'attachment_not_found' }), 'Załącznik już nie istnieje. Dodaj go ponownie.'],
])('homework that fails with %s reads "%s"', (failure, message) =>
  expect(classifySubmissionUpload(failure, 'DOCUMENT').message).toBe(message),
);
