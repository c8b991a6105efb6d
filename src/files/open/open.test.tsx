import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { configureApi } from '#/api/client';
import { getApiTrace } from '#/api/requests/trace';
import { beginStay, endStay } from '#/api/stay';
import { cache, type Path } from '#/platform/files/folders';
import { canShare, openFile, shareFile } from '#/platform/files/share';
import { useIsFocused } from '../../../test/router';
import { downloadAttachment } from './download-cache';
import { openAttachment, useOpenFile } from './open';

vi.mock('#/platform/files/share');
vi.mock('#/platform/files/folders', () => ({ cache: { find: vi.fn(), files: vi.fn(), download: vi.fn() } }));

const here = new Set<string>();
const place = (path: Path) => path.join('/');
const refresh = vi.fn(async () => 'new');
const file = { attachmentId: 'a/b', url: '/files/1', fileName: 'Raport: 1.pdf', mimeType: 'application/pdf' };
const download = vi.mocked(cache.download);

beforeEach(() => {
  vi.clearAllMocks();
  here.clear();
  beginStay();
  configureApi({ token: () => 'old', baseUrl: () => 'https://api.test', tenantSub: () => 'sowa', refresh });
  vi.mocked(canShare).mockResolvedValue(true);
  vi.mocked(cache.find).mockImplementation(async (path) => (here.has(place(path)) ? `file:///${place(path)}` : null));
  vi.mocked(cache.files).mockImplementation(async (path) =>
    [...here].flatMap((one) => (one.startsWith(`${place(path)}/`) ? one.slice(place(path).length + 1) : [])),
  );
  download.mockImplementation(async (path) => {
    here.add(place(path));
    return { status: 200 };
  });
});

test('two who want a file at once share one download, and the next finds it here', async () => {
  const uri = 'file:///pelvan-attachments/a_b/Raport_ 1.pdf';
  expect(await Promise.all([downloadAttachment(file), downloadAttachment(file)])).toEqual([uri, uri]);
  await openAttachment(file);
  expect(download).toHaveBeenCalledOnce();
  expect(download.mock.calls[0]?.[1]).toMatchObject({
    url: 'https://api.test/api/v1/files/1',
    headers: { Authorization: 'Bearer old', 'X-Pelvan-Tenant': 'sowa' },
  });
  const opened = { uri, name: 'Raport_ 1.pdf', mimeType: 'application/pdf', uti: undefined, title: 'Otwórz w…' };
  expect(openFile).toHaveBeenCalledExactlyOnceWith(opened);
  await openAttachment({ ...file, isShown: true });
  expect(shareFile).toHaveBeenCalledExactlyOnceWith(opened);
});

test('what lies here opens under its title too, but not as another kind of file', async () => {
  await downloadAttachment(file);
  expect(await downloadAttachment({ ...file, fileName: 'Raport 12.05.2024' })).toContain('Raport_ 1.pdf');
  expect(download).toHaveBeenCalledOnce();
  await openAttachment({ ...file, fileName: 'Raport 12.05.2024', mimeType: 'application/octet-stream' });
  expect(openFile).toHaveBeenCalledWith(expect.objectContaining({ mimeType: 'application/pdf' }));
  expect(await downloadAttachment({ ...file, fileName: 'nagranie-1.m4a' })).toContain('nagranie-1.m4a');
});

test('an expired token is renewed once', async () => {
  const before = getApiTrace().length;
  download.mockResolvedValueOnce({ status: 401 });
  await downloadAttachment(file);
  expect(download.mock.calls.map(([, { headers }]) => headers.Authorization)).toEqual(['Bearer old', 'Bearer new']);
  expect([getApiTrace().length - before, getApiTrace()[0]?.status]).toEqual([1, 200]);
});

test('a refused file can be asked for again', async () => {
  download.mockResolvedValueOnce({ status: 404 });
  await expect(downloadAttachment(file)).rejects.toMatchObject({ name: 'ApiError', status: 404, message: 'HTTP 404' });
  expect(await downloadAttachment(file)).toContain('Raport');
});

test('nothing is fetched that the device could not open, or for someone who has left', async () => {
  vi.mocked(canShare).mockResolvedValueOnce(false);
  await expect(openAttachment(file)).rejects.toThrow('Nie można otworzyć pliku na tym urządzeniu.');
  expect(download).not.toHaveBeenCalled();

  download.mockReturnValueOnce(new Promise(() => {}));
  const waiting = downloadAttachment(file);
  await vi.waitFor(() => expect(download).toHaveBeenCalled());
  endStay();
  await expect(waiting).rejects.toThrow();
  expect(download.mock.calls[0]?.[1].signal?.aborted).toBe(true);
});

test.each([
  ['the screen closes', (screen: { unmount: () => void }) => screen.unmount()],
  [
    'another tab is opened',
    (screen: { rerender: () => void }) => {
      vi.mocked(useIsFocused).mockReturnValueOnce(false);
      screen.rerender();
    },
  ],
])('a file that comes slowly holds back other files only until %s', async (_, leave) => {
  const slow = Promise.withResolvers<{ status: number }>();
  download.mockReturnValueOnce(slow.promise).mockReturnValueOnce(new Promise(() => {}));
  const left = renderHook(useOpenFile);
  const next = renderHook(useOpenFile);
  const press = (id: string) =>
    act(async () => void next.result.current.open({ attachmentId: id, url: '', fileName: id }));

  await act(async () => void left.result.current.open({ attachmentId: 'slow', url: '', fileName: 'slow' }));
  await press('next');
  expect(next.result.current.openingId).toBe('slow');

  act(() => leave(left));
  await press('next');
  await act(async () => slow.resolve({ status: 200 }));
  expect(next.result.current.openingId).toBe('next');
  next.unmount();
});
