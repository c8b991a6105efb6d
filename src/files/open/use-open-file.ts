import { useEffect, useRef, useState } from 'react';
import { createStore, useStore } from '../../api/store';
import { openAttachment, type OpenableFile } from './open-attachment';

/** The file that is being opened, wherever it was pressed: a phone shows one choice of apps at a time. */
const opening = createStore<string | null>(null);

/** Opens one file at a time. Who leaves meanwhile is not shown it. */
export function useOpenFile() {
  const openingId = useStore(opening);
  const [failure, setFailure] = useState<unknown>(null);
  const left = useRef<AbortController>(null);
  useEffect(() => {
    const screen = new AbortController();
    left.current = screen;
    return () => screen.abort();
  }, []);

  const open = async (file: OpenableFile): Promise<void> => {
    if (opening.get() !== null) return;
    opening.set(file.attachmentId);
    setFailure(null);
    try {
      await openAttachment(file, left.current?.signal);
    } catch (reason) {
      setFailure(reason);
    } finally {
      opening.set(null);
    }
  };
  return { openingId, failure, open };
}
