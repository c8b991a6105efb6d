import { useEffect, useRef } from 'react';
import { withAdvice } from '#/api/error-text';
import { useWriteRunner, type Write } from '#/api/write';
import { showNotice, tellNotice, type NoticeInput } from './notices';

export type SheetWrite<T> = Omit<Write<T>, 'done' | 'failed'> & {
  /** The sentence for a failure. `isHere` is false once the sheet was closed, where only a sentence can be read. */
  failed: (failure: unknown, isHere: boolean) => string | null;
  /**
   * What has failed, for somebody who closed the sheet; by default what `failed` says of a failure without a reason.
   */
  lost?: string;
  /** What the toast says after a success. */
  notice?: (result: T) => NoticeInput | null | undefined;
  /** The screen shows by itself what was done: the notice is only read out, unless the sheet was closed meanwhile. */
  isSeen?: boolean;
  /** Called before the toast, unless the sheet was closed meanwhile: closes the sheet. */
  done?: (result: T) => void;
};

const WITHOUT_REASON = new Error('Failed');

/** For somebody who has left the sheet: what has failed, and below it why. */
function toldOutside<T>({ failed, lost }: SheetWrite<T>, failure: unknown): NoticeInput | null {
  const reason = failed(failure, false);
  if (!reason) return null;
  const matter = (lost ?? failed(WITHOUT_REASON, false))?.replace(/ Spróbuj ponownie\.$/, '');
  const told = withAdvice(reason, failure);
  return !matter || told.startsWith(matter) ? { title: told } : { title: matter, body: told };
}

/**
 * The way of every write that a sheet sends: check, send, close, toast. Whoever closes the sheet before the reply reads
 * it in a toast, also a failure.
 */
export function useSheetWrite(isOpen = true, offlineText?: string) {
  const { run: runWrite, ...state } = useWriteRunner(offlineText);
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = isOpen;
    return () => {
      isHere.current = false;
    };
  }, [isOpen]);

  const run = <T>(write: SheetWrite<T>): Promise<boolean> =>
    runWrite({
      ...write,
      done: (result) => {
        const wasHere = isHere.current;
        if (wasHere) write.done?.(result);
        const notice = write.notice?.(result);
        if (notice) (write.isSeen && wasHere ? tellNotice : showNotice)(notice);
      },
      failed: (failure) => {
        if (isHere.current) return write.failed(failure, true);
        const notice = toldOutside(write, failure);
        if (notice) showNotice({ ...notice, tone: 'error' });
        // The sheet may open next on something else.
        return null;
      },
    });

  return { ...state, run };
}
