// The way of every change of the schedule. A press runs `useScheduleWrite`, which sends an action of a subject's
// queries.ts, such as `move` of lessons/queries.ts. `useScheduleMutation` makes those actions: each calls the school,
// shows what came back, and refreshes the schedule.

import type { QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { errorMessage } from '#/api/error-text';
import { ROOT } from '#/api/keys';
import { refusedByServer } from '#/api/problems';
import { useKeyedMutation, type KeyedMutation } from '#/api/send-once';
import { useSheetWrite, type SheetWrite } from '#/ui/sheet-write';
import { refreshWidgets } from '#/widgets/refresh';
import { timeConflictsOf, isTermTaken, type TimeConflict } from './failures';

/** What the toast says after a change. */
export type NoticeText = { title: string; body: string };

type ScheduleWrite<T> = Omit<SheetWrite<T>, 'send' | 'failed'> & {
  /** `force` saves although the teacher has another lesson then. */
  send: (force: boolean) => Promise<T>;
  /** A taken term gives `clash` in place of the error line; "always" does so also when the forced write meets one. */
  forcible?: boolean | 'always';
  failed?: (failure: unknown, lost: string) => string;
  /** The chosen term is no longer free: drop it, since no list shows it any more. */
  onTermTaken?: () => void;
};

type Clash = { conflicts: TimeConflict[]; saveAnyway: () => Promise<boolean> };

/**
 * Runs what a press sends, and keeps what went wrong. Where a term is taken, `clash` has the lessons in the way and
 * `saveAnyway`, the same write with force.
 */
export function useScheduleWrite(isOpen = true) {
  const { run: runWrite, ...state } = useSheetWrite(isOpen);
  const [clash, setClash] = useState<Clash | null>(null);

  const run = <T>(write: ScheduleWrite<T>, force = false): Promise<boolean> => {
    // The lessons in the way stay on screen until the forced write has its reply.
    if (!force) setClash(null);
    return runWrite({
      ...write,
      send: async () => {
        try {
          const result = await write.send(force);
          setClash(null);
          return result;
        } catch (failure) {
          if (isTermTaken(failure)) write.onTermTaken?.();
          throw failure;
        }
      },
      failed: (failure, lost, isHere) => {
        const { failed = errorMessage } = write;
        // It may be stored: sent again with force it is the same write, without force it would clash with itself.
        if (!isHere || (force && !refusedByServer(failure))) return failed(failure, lost);
        const asks = force ? write.forcible === 'always' : write.forcible;
        const conflicts = asks ? timeConflictsOf(failure) : null;
        setClash(conflicts && { conflicts, saveAnyway: () => run(write, true) });
        return conflicts ? null : failed(failure, lost);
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

/**
 * An action on the schedule. `patch` shows what came back at once, then all of the schedule is fetched again; so it is
 * too when nobody knows whether the change was stored, or somebody else was faster.
 */
export const useScheduleMutation = <Variables, Result>(
  write: (variables: Variables, key: string) => Promise<Result>,
  patch?: (client: QueryClient, result: Result, variables: Variables) => void,
  more?: Pick<KeyedMutation<Variables, Result>, 'sender' | 'scope'>,
) =>
  useKeyedMutation(write, {
    done: (client, result, variables) => {
      patch?.(client, result, variables);
      invalidateScheduling(client);
    },
    unsure: invalidateScheduling,
    ...more,
  });

/** Everything on screen that may show another picture once the schedule has changed. */
export const SCHEDULING_QUERY_ROOTS = [
  ROOT.lessons,
  ROOT.lessonSeries,
  ROOT.termProposals,
  ROOT.inbox,
  ROOT.liveSessions,
  ROOT.todo,
  ROOT.topicCoverage,
  ROOT.freeSlots,
] as const;

/** The end of every change of the schedule, whoever made it: one of our writes, a push or a live event. */
export function invalidateScheduling(client: QueryClient) {
  void refreshWidgets({ force: true });
  for (const root of SCHEDULING_QUERY_ROOTS) void client.invalidateQueries({ queryKey: [root] });
}
