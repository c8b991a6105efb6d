import { useState } from 'react';
import type { Write } from '#/api/write';
import { useStillSent } from '#/ui/draft';
import { useTermProposalActions } from '../proposals/queries';
import type { InboxItem, ViewerSide } from '../proposals/types';
import { pastProblem } from '../terms/rules';
import type { Term } from '../terms/types';
import { useScheduleWrite, type NoticeText } from '../writing/write';
import { counterProblem, isSeries } from './rules';
import { LOST_DECISION, decisionErrorMessage, decisionNotice, type DecisionKind } from './texts';

type PanelKind = 'withdraw' | 'reject' | 'counter';
type Panel = { turn: string; kind: PanelKind; chosen: Term | null };

/** A proposal goes back and forth: a panel, and what went wrong, belong to the turn in which they came. */
export const turnOf = ({ proposalId, pendingRole, counterProposalCount }: InboxItem) =>
  [proposalId, pendingRole, counterProposalCount].join();

/**
 * One list of proposals: at most one of them has a panel open, and one decision at a time is on its way. While the list
 * isn't settled, none can be accepted.
 */
export function useDeciding(side: ViewerSide, isSettled: boolean) {
  const { accept, reject, withdraw, counter } = useTermProposalActions();
  const { run, last, errorWhile, ...write } = useScheduleWrite();
  useStillSent('decision', write);
  const [panel, setPanel] = useState<Panel | null>(null);
  const [notice, setNotice] = useState<NoticeText | null>(null);
  const [decided, setDecided] = useState<InboxItem | null>(null);

  const show = (next: Panel | null) => {
    setPanel(next);
    write.clearProblem();
  };

  const of = (item: InboxItem) => {
    const id = item.proposalId;
    const turn = turnOf(item);
    const mine = panel?.turn === turn ? panel : null;
    const chosen = mine?.chosen ?? null;

    const decide = (
      kind: DecisionKind,
      send: (force: boolean) => Promise<unknown>,
      check?: Write<unknown>['check'],
    ) => {
      setDecided(item);
      void run({
        key: turn,
        check,
        send: (force) => {
          setNotice(null);
          return send(force);
        },
        forcible: kind === 'confirm' && 'always',
        lost: LOST_DECISION[kind],
        failed: (failure) => decisionErrorMessage(failure, kind),
        onTermTaken: () => setPanel((open) => open && { ...open, chosen: null }),
        notice: () => decisionNotice(kind, side, item),
        isSeen: true,
        done: () => {
          // A term chosen for another proposal stays.
          setPanel((open) => (open?.turn === turn ? null : open));
          setNotice(decisionNotice(kind, side, item));
        },
      });
    };

    return {
      panel: mine?.kind,
      chosen,
      isBusy: write.busy === turn,
      isLocked: write.busy !== null,
      canAccept: write.busy === null && isSettled,
      problem: last === turn ? write : null,
      open: (kind: PanelKind) => show({ turn, kind, chosen: null }),
      back: () => show(null),
      choose: (term: Term | null) => {
        setPanel({ turn, kind: 'counter', chosen: term });
        write.clearProblem();
      },
      accept: () =>
        decide(
          'confirm',
          (force) => accept.mutateAsync({ id, force }),
          // The later lessons of a series are still to come.
          () => (isSeries(item) ? null : pastProblem(item.startsAt, new Date())),
        ),
      reject: () => decide('reject', () => reject.mutateAsync({ id })),
      withdraw: () => decide('withdraw', () => withdraw.mutateAsync({ id })),
      counter: () =>
        decide(
          'counter',
          async () => chosen && counter.mutateAsync({ id, ...chosen }),
          () => counterProblem(item, chosen, new Date()),
        ),
    };
  };

  /** The reason that was given for a refusal, which has to be told also once its proposal has gone. */
  const refusal = { item: decided, text: errorWhile(false), clear: write.clearProblem };
  return { of, notice, closeNotice: () => setNotice(null), refusal };
}

/** What can be done with one proposal of the list, and where that stands. */
export type Deciding = ReturnType<ReturnType<typeof useDeciding>['of']>;
