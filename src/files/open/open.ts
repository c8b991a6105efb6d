import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { createStore, useStore } from '#/api/store';
import { safeFileName } from '#/platform/files/file-name';
import { canShare, openFile, shareFile } from '#/platform/files/share';
import { isGenericType, resolveMimeType } from '../mime';
import { downloadAttachment, type RemoteFile } from './download-cache';

export type OpenableFile = RemoteFile & {
  mimeType?: string;
  uti?: string;
  /** It is on the screen already, so it is shared with another app instead of opened there. */
  isShown?: boolean;
};

/** Downloads a file and opens it in another app, unless nobody waits for it any more. */
export async function openAttachment(file: OpenableFile, isAwaited = () => true): Promise<void> {
  if (!(await canShare())) throw new Error('Nie można otworzyć pliku na tym urządzeniu.');
  const uri = await downloadAttachment(file);
  if (!isAwaited()) return;
  const { fileName, uti, isShown } = file;
  // Offline, only the stored copy's own name tells what it is.
  const mimeType = isGenericType(file.mimeType) ? resolveMimeType(uri) : file.mimeType;
  const open = isShown ? shareFile : openFile;
  await open({ uri, name: safeFileName(fileName), mimeType, uti, title: 'Otwórz w…' });
}

/** The file that is being opened, on whichever screen: a phone can only show one app chooser at a time. */
const opening = createStore<OpenableFile | null>(null);

/** Opens one file at a time. Leaving the screen cancels that, and another file can be opened. */
export function useOpenFile() {
  const openingId = useStore(opening)?.attachmentId ?? null;
  const [failure, setFailure] = useState<unknown>(null);
  const left = useRef<AbortController>(null);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const visit = new AbortController();
    left.current = visit;
    return () => visit.abort();
  }, [isFocused]);

  const open = async (file: OpenableFile): Promise<void> => {
    if (opening.get()) return;
    const signal = left.current?.signal;
    const end = () => opening.set((now) => (now === file ? null : now));
    signal?.addEventListener('abort', end);
    opening.set(file);
    setFailure(null);
    try {
      await openAttachment(file, () => !signal?.aborted);
    } catch (reason) {
      setFailure(reason);
    } finally {
      end();
    }
  };
  return { openingId, failure, open };
}
