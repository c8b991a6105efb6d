import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { createStore, useStore } from '#/api/store';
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

/** The file that is being opened, wherever it was pressed: a phone shows one choice of apps at a time. */
const opening = createStore<OpenableFile | null>(null);

/** Opens one file at a time. Who goes to another tab or screen meanwhile is not shown it, and can open another. */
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
      await openAttachment(file, signal);
    } catch (reason) {
      setFailure(reason);
    } finally {
      end();
    }
  };
  return { openingId, failure, open };
}
