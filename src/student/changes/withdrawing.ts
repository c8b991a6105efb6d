import { decisionErrorMessage, decisionNotice, LOST_DECISION } from '#/scheduling/decisions/texts';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useAskedSeries, useTermProposalActions } from '#/scheduling/proposals/queries';
import { studentProposalState } from '#/scheduling/proposals/rules';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { fmtDayTime } from '#/ui/dates';

/** Takes back what the student has asked for: another term, or a lesson that nobody has agreed to yet. */
export function useWithdrawal(lesson: ScheduledLesson, isOpen = true, done?: () => void) {
  const { withdraw } = useTermProposalActions();
  const write = useScheduleWrite(isOpen);
  const { awaiting, pendingProposal, startsAt } = lesson;
  const asked = useAskedSeries(lesson, isOpen && studentProposalState(lesson) === 'teacher');
  const send = () => {
    if (!pendingProposal) return;
    void write.run({
      send: () => withdraw.mutateAsync({ id: pendingProposal.id }),
      lost: LOST_DECISION.withdraw,
      failed: (failure) => decisionErrorMessage(failure, 'withdraw'),
      notice: () =>
        asked.series
          ? decisionNotice('withdraw', 'student', asked.series)
          : {
              title: 'Prośba wycofana',
              body: awaiting ? 'Ta lekcja się nie odbędzie.' : `Lekcja zostaje na ${fmtDayTime(startsAt)}.`,
            },
      done,
    });
  };
  return {
    send,
    asked,
    isBusy: write.busy !== null || asked.isWaiting,
    isLocked: !asked.isKnown,
    error: write.errorWhile(Boolean(pendingProposal)),
  };
}
