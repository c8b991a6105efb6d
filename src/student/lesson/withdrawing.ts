import { decisionErrorMessage } from '../../scheduling/decisions/texts';
import type { ScheduledLesson } from '../../scheduling/lessons/types';
import { useTermProposalActions } from '../../scheduling/proposals/queries';
import { useScheduleWrite } from '../../scheduling/writing/write';
import { fmtDayTime } from '../../ui/dates';

/** Takes back what the student has asked for: another term, or a lesson that nobody has agreed to yet. */
export function useWithdrawal(isOpen = true, done?: () => void) {
  const { withdraw } = useTermProposalActions();
  const write = useScheduleWrite(isOpen);
  const withdrawFrom = ({ awaiting, pendingProposal, startsAt }: ScheduledLesson) => {
    if (!pendingProposal) return;
    void write.run({
      send: () => withdraw.mutateAsync({ id: pendingProposal.id }),
      failed: (failure) => decisionErrorMessage(failure, 'withdraw'),
      notice: () => ({
        title: 'Prośba wycofana',
        body: awaiting ? 'Ta lekcja się nie odbędzie.' : `Lekcja zostaje na ${fmtDayTime(startsAt)}.`,
      }),
      done,
    });
  };
  return { withdrawFrom, isBusy: write.busy !== null, error: write.error };
}
