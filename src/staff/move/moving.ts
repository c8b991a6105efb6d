import { useState } from 'react';
import { requestErrorMessage } from '../../scheduling/writing/failures';
import type { MoveScope } from '../../scheduling/lessons/api';
import { useLessonActions } from '../../scheduling/lessons/queries';
import type { ScheduledLesson } from '../../scheduling/lessons/types';
import { useTermProposalActions } from '../../scheduling/proposals/queries';
import { minutesFor, termAt } from '../../scheduling/terms/rules';
import { useScheduleWrite } from '../../scheduling/writing/write';
import { movedNotice, moveKind } from './rules';

type Move = { lesson: ScheduledLesson; initialStart?: Date; open: boolean; onMoved: () => void };

/** The new term of a lesson, as it is chosen, and the write that brings it about. */
export function useMoveLesson({ lesson, initialStart, open, onMoved }: Move) {
  const { move } = useLessonActions();
  const { create } = useTermProposalActions();
  const { run, ...write } = useScheduleWrite(open);
  const [minutes] = useState(() => minutesFor(lesson));
  const [choice, setChoice] = useState({
    start: initialStart ?? new Date(lesson.startsAt),
    scope: 'OCCURRENCE' as MoveScope,
    isProposal: false,
  });
  const { start, scope, isProposal } = choice;
  const term = termAt(start, minutes);
  const { id } = lesson;
  const hasStudent = Boolean(lesson.studentId);
  const kind = moveKind(isProposal, scope, hasStudent);

  return {
    write,
    minutes,
    term,
    ...choice,
    kind,
    canPropose: hasStudent && scope === 'OCCURRENCE',
    choose: (change: Partial<typeof choice>) => {
      setChoice({ ...choice, ...change });
      write.clearProblem();
    },
    save: () =>
      void run<unknown>({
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
