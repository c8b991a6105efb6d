import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { createStore, useStore } from '#/api/store';
import { openAttachment, type OpenableFile } from './open-attachment';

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
