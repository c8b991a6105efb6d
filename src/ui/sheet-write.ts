import { useEffect, useRef } from 'react';
import { errorMessage, withAdvice } from '#/api/error-text';
import { useWriteRunner, type Write } from '#/api/write';
import { useInView } from './in-view';
import { showNotice, tellNotice, type NoticeInput } from './notices';

export type SheetWrite<T> = Omit<Write<T>, 'done' | 'failed'> & {
  /** What has failed, as a sentence for somebody who has left the form: "Nie udało się oddać pracy." */
  lost: string;
  /**
   * Why, as the form says it; by default in the words that all features share. `isHere` is false once the form was left,
   * where only a sentence can be read.
   */
  failed?: (failure: unknown, lost: string, isHere: boolean) => string | null;
  /** What the toast says after a success. */
  notice?: (result: T) => NoticeInput | null | undefined;
  /** The screen shows by itself what was done: the notice is only read out, unless the sheet was closed meanwhile. */
  isSeen?: boolean;
  /** Called before the toast, unless the sheet was closed meanwhile: closes the sheet. */
  done?: (result: T) => void;
};

/** Tells somebody who has left what has failed, and below it why. */
export function tellLost(lost: string, failure: unknown, reason = errorMessage(failure, lost)) {
  const told = withAdvice(reason, failure);
  // In the form "Nie udało się oddać." is enough, and says nothing new below the sentence that names the matter.
  const [said = ''] = told.split('.', 1);
  const advice = told.slice(said.length + 1);
  showNotice({ ...(lost.startsWith(said) ? { title: lost + advice } : { title: lost, body: told }), tone: 'error' });
}

/**
 * The way of every write that a form sends: check, send, close, toast. Whoever leaves the form before the reply reads it
 * in a toast, also a failure.
 */
export function useSheetWrite(isOpen = true, offlineText?: string) {
  const { run: runWrite, resume, ...state } = useWriteRunner(offlineText);
  const isInView = useInView(isOpen);
  const isHere = useRef(false);
  const running = useRef<Promise<boolean>>(null);
  useEffect(() => {
    isHere.current = isOpen;
    return () => {
      isHere.current = false;
    };
  }, [isOpen]);

  const run = <T>(write: SheetWrite<T>): Promise<boolean> => {
    let isSent = false;
    const outcome = runWrite({
      ...write,
      send: () => {
        isSent = true;
        return write.send();
      },
      done: (result) => {
        const wasHere = isHere.current;
        if (wasHere) write.done?.(result);
        const notice = write.notice?.(result);
        if (notice) (write.isSeen && wasHere && isInView() ? tellNotice : showNotice)(notice);
      },
      failed: (failure) => {
        const { lost, failed = errorMessage } = write;
        const reason = failed(failure, lost, isHere.current);
        if (reason && !isInView()) tellLost(lost, failure, reason);
        // Closed, the sheet may open next on something else.
        return isHere.current ? reason : null;
      },
    });
    // Not so a second press, which does nothing.
    if (isSent) running.current = outcome;
    return outcome;
  };

  return {
    ...state,
    isOpen,
    run,
    /** Goes on with a write that began before the form was opened again. */
    resume: (key: string, outcome: Promise<boolean>) => {
      running.current = outcome;
      return resume(key, outcome);
    },
    /** How the write that runs ends: whether it was stored. */
    outcome: () => running.current ?? Promise.resolve(false),
  };
}
