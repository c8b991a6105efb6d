import { useState } from 'react';
import { isRefusal } from '../../api/kept-key';
import { useSheetWrite, type SheetWrite } from '../../ui/sheet-write';
import { timeConflictsOf, type TimeConflict } from './conflicts';

type ScheduleWrite<T> = Omit<SheetWrite<T>, 'send' | 'failed'> & {
  /** `force` saves although the teacher has another lesson then. */
  send: (force: boolean) => Promise<T>;
  /** A taken term gives `clash` in place of the error line; "always" does so also when the forced write meets one. */
  forcible?: boolean | 'always';
  failed: (failure: unknown) => string;
};

type Clash = { conflicts: TimeConflict[]; saveAnyway: () => Promise<boolean> };

/**
 * The way of every change of the schedule. Where a term is taken, `clash` holds the lessons in the way and the same write
 * once more with force. `standing` is where the thing to change stands: once that is another after a lost reply, the write
 * was stored after all, and nothing went wrong.
 */
export function useScheduleWrite(isOpen = true, standing = '') {
  const { run: runWrite, error, ...state } = useSheetWrite(isOpen);
  const [clash, setClash] = useState<Clash | null>(null);
  const [lostAt, setLostAt] = useState<string | null>(null);

  const run = <T>(write: ScheduleWrite<T>, force = false): Promise<boolean> => {
    // The lessons in the way stay on screen until the forced write has its answer.
    if (!force) setClash(null);
    setLostAt(null);
    return runWrite({
      ...write,
      send: async () => {
        const result = await write.send(force);
        setClash(null);
        return result;
      },
      failed: (failure, isHere) => {
        if (!isRefusal(failure)) setLostAt(standing);
        // It may be stored: sent again with force it is the same write, without force it would clash with itself.
        if (!isHere || (force && !isRefusal(failure))) return write.failed(failure);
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
  return {
    ...state,
    error: lostAt === null || lostAt === standing ? error : null,
    run,
    clash,
    dropClash,
    clearProblem,
  };
}
