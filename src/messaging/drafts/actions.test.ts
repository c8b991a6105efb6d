import { onlineManager } from '@tanstack/react-query';
import { beforeEach, expect, test, vi } from 'vitest';
import { finalFailure } from '#/files/failures';
import type { PickedFile } from '#/files/picked-file';
import { sizeOf } from '#/platform/files/local-files';
import { chooseDocuments } from '#/platform/files/pickers';
import { uploadAttachment } from '../attachments/queries';
import type { MessageAttachment } from '../messages/types';
import type { OutgoingMessage } from '../outbox/outgoing';
import { addPicked, pickInto, putBack, removeDraft, retryDraft } from './actions';
import { newDraft, planSend, toOutgoing } from './rules';
import { localPreviewOf, attachmentStore } from './store';

vi.mock('#/platform/files/pickers');
vi.mock('#/platform/files/local-files');
vi.mock('../attachments/queries');

const file = (name: string, fields: Partial<PickedFile> = {}): PickedFile => ({
  localId: name,
  uri: `file:///${name}`,
  name,
  mimeType: '',
  size: 5,
  kind: 'FILE',
  ...fields,
});
const drafts = () => attachmentStore.drafts('c').map(({ name, status }) => `${name} ${status}`);
const notice = () => attachmentStore.notice('c')?.text;
const upload = vi.mocked(uploadAttachment);

beforeEach(() => {
  attachmentStore.reset();
  upload.mockReset();
  upload.mockImplementation(async (_, { file: { name } }) => ({ id: `id-${name}` }) as MessageAttachment);
});

test('files go up as they are added; what does not fit or is refused is told', async () => {
  await addPicked('c', [file('a.pdf'), file('b.exe'), file('c.txt', { size: 0 })]);
  await vi.waitFor(() => expect(drafts()).toEqual(['a.pdf done']));
  expect(notice()).toBe('Plik jest pusty.');
  expect(localPreviewOf('id-a.pdf')).toBe('file:///a.pdf');

  await addPicked(
    'c',
    ['1', '2', '3', '4', '5'].map((name) => file(`${name}.pdf`)),
  );
  expect(drafts()).toHaveLength(5);
  expect(notice()).toBe('Możesz dołączyć najwyżej 5 plików.');
  attachmentStore.setNotice('c', null);
  await pickInto('c', 'document');
  expect(notice()).toBe('Możesz dołączyć najwyżej 5 plików.');
  expect(chooseDocuments).not.toHaveBeenCalled();
});

test('a file that lacked a connection is tried again with the same key, when it is pressed or the connection is back', async () => {
  vi.mocked(sizeOf).mockResolvedValue(5);
  upload.mockRejectedValueOnce(new TypeError('Network request failed'));
  await addPicked('c', [file('a.pdf')]);
  await vi.waitFor(() => expect(drafts()).toEqual(['a.pdf error']));
  upload.mockRejectedValueOnce(new TypeError('Network request failed'));
  retryDraft('c', 'a.pdf');
  await vi.waitFor(() => expect(upload).toHaveBeenCalledTimes(2));
  await vi.waitFor(() => expect(drafts()).toEqual(['a.pdf error']));
  onlineManager.setOnline(false);
  onlineManager.setOnline(true);
  await vi.waitFor(() => expect(drafts()).toEqual(['a.pdf done']));
  expect(new Set(upload.mock.calls.map(([, { idempotencyKey }]) => idempotencyKey)).size).toBe(1);
});

test('a refused message comes back into the composer with its files, before what stands there', async () => {
  const onServer = { id: 'id-a' } as MessageAttachment;
  const attachments = ['a.pdf', 'b.pdf', 'c.pdf'].map((name) => toOutgoing(newDraft(file(name))));
  attachments[0]!.attachment = onServer;
  const refused = { conversationId: 'c', body: 'Zadanie', attachments } as OutgoingMessage;
  await addPicked(
    'c',
    ['1', '2', '3'].map((name) => file(`${name}.pdf`)),
  );
  attachmentStore.setText('c', 'Jeszcze jedno');

  putBack({ ...refused, failure: finalFailure('tooLarge', 'Plik jest za duży.') });
  expect(attachmentStore.text('c')).toBe('Zadanie\nJeszcze jedno');
  expect(drafts()).toEqual(['a.pdf done', 'b.pdf error', '1.pdf done', '2.pdf done', '3.pdf done']);
  expect(notice()).toBe('Możesz dołączyć najwyżej 5 plików.');
  const { send, keep } = planSend(attachmentStore.drafts('c'));
  expect([send.length, keep.map(({ name }) => name)]).toEqual([4, ['b.pdf']]);
});

test('a file that is taken away, or whose person leaves, is no longer sent and does not come back', async () => {
  const signals: AbortSignal[] = [];
  upload.mockImplementation((_, { signal }) => {
    signals.push(signal!);
    return new Promise((_resolve, fail) => signal!.addEventListener('abort', () => fail(new Error('Aborted'))));
  });
  await addPicked('c', [file('a.pdf'), file('b.pdf')]);
  removeDraft('c', 'a.pdf');
  expect(drafts()).toEqual(['b.pdf uploading']);
  attachmentStore.reset();
  expect(signals.map(({ aborted }) => aborted)).toEqual([true, true]);
  await Promise.resolve();
  expect(drafts()).toEqual([]);
});
