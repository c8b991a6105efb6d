import { useState } from 'react';
import { useNow } from '#/platform/clock';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTermProposalActions } from '#/scheduling/proposals/queries';
import { studentProposalState } from '#/scheduling/proposals/rules';
import { minutesFor, termProblem } from '#/scheduling/terms/rules';
import type { Term } from '#/scheduling/terms/types';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { fmtDayTime } from '#/ui/dates';
import { useStillSent } from '#/ui/draft';
import { useCancellationPreview, useMovePreview } from './queries';
import { moveOutcomeText, moveSentNotice, rescheduleMode, sentNotice } from './rules';

type Wanted = { lesson: ScheduledLesson; open: boolean; isSeries: boolean; onSent: () => void };

/**
 * Another term for a student's lesson: "pick" answers a teacher who left the choice open, "late" asks when moving is no
 * longer free for sure. Null until the school has said which it is.
 */
export function useRescheduling({ lesson, open, isSeries, onSent }: Wanted) {
  const now = useNow();
  const { create, counter } = useTermProposalActions();
  const write = useScheduleWrite(open);
  const [term, setTerm] = useState<Term | null>(null);
  const { id, startsAt, seriesId, pendingProposal } = lesson;
  useStillSent(`move/${id}`, write);
  // If the reply is lost, the lesson may show that the term was sent. The next press is still about the same proposal.
  const [answeredId, setAnsweredId] = useState<string | null>(null);
  const isAsked = studentProposalState(lesson) === 'open' || pendingProposal?.id === answeredId;
  const askedId = isAsked ? pendingProposal?.id : undefined;

  const preview = useCancellationPreview(id, open && !askedId && !isSeries);
  const single = preview.data ? rescheduleMode(preview.data, now) : null;
  const mode = askedId ? 'pick' : isSeries ? 'series' : single;
  const hasOutcome = mode === 'proposal' || mode === 'late';
  const move = useMovePreview(id, term, open && hasOutcome);
  const current = fmtDayTime(startsAt);

  const choose = (next: Term | null) => {
    setTerm(next);
    write.clearProblem();
  };
  const send = () =>
    void write.run({
      check: () =>
        termProblem(term, startsAt, new Date()) ??
        (mode === 'series' && !seriesId ? 'Ta lekcja nie należy do cyklu.' : null),
      send: async () => {
        const wanted = term ?? { startsAt, endsAt: lesson.endsAt };
        if (askedId) {
          setAnsweredId(askedId);
          await counter.mutateAsync({ id: askedId, ...wanted });
          return sentNotice('pick', current);
        }
        const sent = await create.mutateAsync({ lessonId: id, ...wanted, ...(isSeries && { scope: 'FOLLOWING' }) });
        return moveSentNotice(isSeries ? 'series' : 'reschedule', sent, fmtDayTime(wanted.startsAt), current);
      },
      lost: askedId ? 'Nie udało się wysłać terminu.' : 'Nie udało się wysłać prośby.',
      failed: (failure) =>
        requestErrorMessage(failure, askedId ? 'Nie udało się wysłać terminu. Spróbuj ponownie.' : undefined),
      onTermTaken: () => setTerm(null),
      notice: (notice) => notice,
      done: onSent,
    });

  return {
    mode,
    minutes: minutesFor(lesson),
    term,
    choose,
    preview,
    outcome: hasOutcome && term ? moveOutcomeText(move.data?.outcome) : null,
    write,
    send,
  } as const;
}
