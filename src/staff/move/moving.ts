import { useState } from 'react';
import type { MoveScope } from '#/scheduling/lessons/api';
import { useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTermProposalActions } from '#/scheduling/proposals/queries';
import { minutesFor, termAt } from '#/scheduling/terms/rules';
import { PAST_TERM_TEXT, requestErrorMessage } from '#/scheduling/writing/failures';
import { useScheduleWrite } from '#/scheduling/writing/write';
import { movedNotice, moveKind } from './rules';

type Move = { lesson: ScheduledLesson; initialStart?: Date; open: boolean; onMoved: () => void };

/** The new term of a lesson, as it is chosen, and the write that brings it about. */
export function useMoveLesson({ lesson, initialStart, open, onMoved }: Move) {
  const { move } = useLessonActions();
  const { create } = useTermProposalActions();
  const { run, ...write } = useScheduleWrite(open);
  const [choice, setChoice] = useState({
    chosen: initialStart ?? null,
    scope: 'OCCURRENCE' as MoveScope,
    isProposal: false,
  });
  const { chosen, scope, isProposal } = choice;
  const { id, startsAt } = lesson;
  const minutes = minutesFor(lesson);
  // Until a term was chosen this is the lesson's own, wherever somebody else moves it meanwhile.
  const start = chosen ?? new Date(startsAt);
  const term = termAt(start, minutes);
  const hasStudent = Boolean(lesson.studentId);
  const kind = moveKind(isProposal, scope, hasStudent);

  return {
    write,
    minutes,
    start,
    term,
    scope,
    isProposal,
    kind,
    // After a lost reply the lesson may stand there already, and the same write learns of it.
    canSave: start.getTime() !== Date.parse(startsAt) || write.error !== null,
    canPropose: hasStudent && scope === 'OCCURRENCE',
    choose: (change: Partial<typeof choice>) => {
      setChoice({ ...choice, ...change });
      write.clearProblem();
    },
    save: () =>
      void run<unknown>({
        check: () => (start.getTime() > Date.now() ? null : PAST_TERM_TEXT),
        send: (force) =>
          kind === 'PROPOSAL'
            ? create.mutateAsync({ lessonId: id, ...term })
            : move.mutateAsync({ id, term, force, scope: kind }),
        forcible: kind !== 'PROPOSAL',
        notice: () => movedNotice(kind, start, hasStudent),
        failed: (failure) =>
          requestErrorMessage(
            failure,
            kind === 'PROPOSAL' ? 'Nie udało się wysłać propozycji.' : 'Nie udało się przenieść lekcji.',
          ),
        done: onMoved,
      }),
  };
}

export type Moving = ReturnType<typeof useMoveLesson>;
