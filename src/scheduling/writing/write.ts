import { useEffect, useRef, useState } from 'react';
import { isRefusal } from '../../api/kept-key';
import { useWriteRunner, type Write } from '../../api/write';
import { showNotice, tellNotice, type NoticeInput } from '../../shell/notices';
import { timeConflictsOf, type TimeConflict } from './conflicts';

type ScheduleWrite<T> = Omit<Write<T>, 'send' | 'failed' | 'done'> & {
  /** `force` saves although the teacher has another lesson then. */
  send: (force: boolean) => Promise<T>;
  /** A taken term gives `clash` in place of the error line; "always" does so also when the forced write meets one. */
  forcible?: boolean | 'always';
  failed: (failure: unknown) => string;
  /** What the toast says after a success. */
  notice?: (result: T) => NoticeInput | null | undefined;
  /** The screen shows by itself what was done: the notice is only read out, unless the sheet was closed meanwhile. */
  isSeen?: boolean;
  /** Called before the toast, unless the sheet was closed meanwhile: closes the sheet. */
  done?: (result: T) => void;
};

type Clash = { conflicts: TimeConflict[]; saveAnyway: () => Promise<boolean> };

/**
 * The way of every change of the schedule: check, send, close, toast. Where a term is taken, `clash` holds the lessons
 * in the way and the same write once more with force. Whoever closes the sheet before the answer reads it in a toast,
 * also a failure.
 */
export function useScheduleWrite(isOpen = true) {
  const { run: runWrite, ...state } = useWriteRunner();
  const [clash, setClash] = useState<Clash | null>(null);
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = isOpen;
    return () => {
      isHere.current = false;
    };
  }, [isOpen]);

  const run = <T>(write: ScheduleWrite<T>, force = false): Promise<boolean> => {
    // The lessons in the way stay on screen until the forced write has its answer.
    if (!force) setClash(null);
    return runWrite({
      ...write,
      send: () => write.send(force),
      done: (result) => {
        setClash(null);
        const wasHere = isHere.current;
        if (wasHere) write.done?.(result);
        const notice = write.notice?.(result);
        if (notice) (write.isSeen && wasHere ? tellNotice : showNotice)(notice);
      },
      failed: (failure) => {
        if (!isHere.current) {
          const title = write.failed(failure);
          showNotice({ title, tone: 'error' });
          return title;
        }
        // It may be stored: sent again with force it is the same write, without force it would clash with itself.
        if (force && !isRefusal(failure)) return write.failed(failure);
        const asks = force ? write.forcible === 'always' : write.forcible;
        const conflicts = asks ? timeConflictsOf(failure) : null;
        setClash(conflicts && { conflicts, saveAnyway: () => run(write, true) });
        return conflicts ? null : write.failed(failure);
      },
    });
  };

  const dropClash = () => setClash(null);
  const clearProblem = () => {
    dropClash();
    state.clearError();
  };
  return { ...state, run, clash, dropClash, clearProblem };
}
