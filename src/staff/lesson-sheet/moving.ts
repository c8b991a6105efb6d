import { useState } from 'react';
import type { MoveScope } from '#/scheduling/lessons/api';
import { useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTermProposalActions } from '#/scheduling/proposals/queries';
import { useLessonSeries } from '#/scheduling/series/queries';
import { minutesFor, PAST_TERM_TEXT, termAt } from '#/scheduling/terms/rules';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { useScheduleWrite, type NoticeText } from '#/scheduling/writing/write';
import { fmtDayTime, fmtTime, fmtWeekday } from '#/ui/dates';
import { useStillSent } from '#/ui/draft';

/** How a new term comes about: at once, for this lesson or also for the later ones, or once the student agrees. */
type MoveKind = MoveScope | 'PROPOSAL';

/** A lesson of one student can be proposed a new term; a series moves at once. */
const moveKind = (isProposal: boolean, scope: MoveScope, hasStudent: boolean): MoveKind =>
  isProposal && hasStudent && scope === 'OCCURRENCE' ? 'PROPOSAL' : scope;

function movedNotice(kind: MoveKind, start: Date, hasStudent: boolean): NoticeText {
  const term = fmtDayTime(start);
  if (kind === 'PROPOSAL')
    return {
      title: 'Propozycja wysłana',
      body: `Uczeń dostanie propozycję terminu ${term}. Do akceptacji lekcja zostaje w obecnym terminie.`,
    };
  if (kind === 'FOLLOWING')
    return {
      title: 'Cykl zmieniony',
      body: `Ta i następne lekcje cyklu mają nowy termin: ${term}. Zaliczone zostają.`,
    };
  const told = hasStudent ? ' Uczeń dostanie powiadomienie.' : '';
  return { title: 'Lekcja przeniesiona', body: `Nowy termin: ${term}.${told}` };
}

/** Wtorek, 16:00 */
const inWeek = (at: string) => `${fmtWeekday(at)}, ${fmtTime(at)}`;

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
  const { id, version, startsAt } = lesson;
  useStillSent(`move/${id}`, write);
  const minutes = minutesFor(lesson);
  // Until a term is chosen this is the lesson's own, also when somebody else moves it meanwhile.
  const start = chosen ?? new Date(startsAt);
  const term = termAt(start, minutes);
  const hasStudent = Boolean(lesson.studentId);
  const kind = moveKind(isProposal, scope, hasStudent);

  // A lesson that was moved alone can bring its series to its own time.
  const series = useLessonSeries(scope === 'FOLLOWING' && lesson.moved ? lesson.seriesId : null).data;
  const isApart = series !== undefined && inWeek(startsAt) !== inWeek(series.dtStart);
  const canSave = start.getTime() !== Date.parse(startsAt) || (chosen === null && isApart);
  return {
    // Once the lesson has the chosen term, it was stored.
    write: { ...write, error: write.errorWhile(canSave) },
    minutes,
    start,
    term,
    scope,
    isProposal,
    kind,
    canSave,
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
            : move.mutateAsync({ id, version, term, force, scope: kind }),
        forcible: kind !== 'PROPOSAL',
        notice: () => movedNotice(kind, start, hasStudent),
        lost: kind === 'PROPOSAL' ? 'Nie udało się wysłać propozycji.' : 'Nie udało się przenieść lekcji.',
        failed: requestErrorMessage,
        done: onMoved,
      }),
  };
}

export type Moving = ReturnType<typeof useMoveLesson>;
