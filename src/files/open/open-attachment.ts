import { safeFileName } from '#/platform/files/file-name';
import { canShare, openFile, shareFile } from '#/platform/files/share';
import { downloadAttachment, type RemoteFile } from './download-cache';

export type OpenableFile = RemoteFile & {
  mimeType?: string;
  uti?: string;
  /** It is on the screen already: other apps are to get it, not to show it. */
  isShown?: boolean;
};

/** Downloads a file and opens it in another app. Once the signal has ended, nobody waits for it any more. */
export async function openAttachment(file: OpenableFile, signal?: AbortSignal): Promise<void> {
  if (!(await canShare())) throw new Error('Nie można otworzyć pliku na tym urządzeniu.');
  const uri = await downloadAttachment(file);
  if (signal?.aborted) return;
  const { fileName, mimeType, uti, isShown } = file;
  const open = isShown ? shareFile : openFile;
  await open({ uri, name: safeFileName(fileName), mimeType, uti, title: 'Otwórz w…' });
}
