import { useState } from 'react';
import { isRefusal } from '#/api/kept-key';
import { useSheetWrite, type SheetWrite } from '#/ui/sheet-write';
import type { ScheduledLesson } from '../lessons/types';
import { timeConflictsOf, type TimeConflict } from './conflicts';
import { isTermTaken } from './failures';

type ScheduleWrite<T> = Omit<SheetWrite<T>, 'send' | 'failed'> & {
  /** `force` saves although the teacher has another lesson then. */
  send: (force: boolean) => Promise<T>;
  /** A taken term gives `clash` in place of the error line; "always" does so also when the forced write meets one. */
  forcible?: boolean | 'always';
  failed: (failure: unknown) => string;
  /** The chosen term is free no more: it must not stay chosen, since no list shows it now. */
  unchoose?: () => void;
};

type Clash = { conflicts: TimeConflict[]; saveAnyway: () => Promise<boolean> };

/**
 * The way of every change of the schedule. Where a term is taken, `clash` holds the lessons in the way and the same write
 * once more with force. With the `lesson` that is decided about, a failure is forgotten when the reply was lost and the
 * lesson then stands as after a success.
 */
export function useScheduleWrite(isOpen = true, lesson?: Pick<ScheduledLesson, 'status' | 'pendingProposal'>) {
  const { run: runWrite, error, ...state } = useSheetWrite(isOpen);
  const [clash, setClash] = useState<Clash | null>(null);
  const [lostAt, setLostAt] = useState<string | null>(null);
  const standing = [lesson?.status, lesson?.pendingProposal?.id, lesson?.pendingProposal?.awaitingSide].join();

  const run = <T>(write: ScheduleWrite<T>, force = false): Promise<boolean> => {
    // The lessons in the way stay on screen until the forced write has its answer.
    if (!force) setClash(null);
    setLostAt(null);
    return runWrite({
      ...write,
      send: async () => {
        try {
          const result = await write.send(force);
          setClash(null);
          return result;
        } catch (failure) {
          if (!isRefusal(failure)) setLostAt(standing);
          if (isTermTaken(failure)) write.unchoose?.();
          throw failure;
        }
      },
      failed: (failure, isHere) => {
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
    /** Nobody knows whether what failed last was stored. */
    isLost: lostAt !== null,
    run,
    clash,
    dropClash,
    clearProblem,
  };
}
