import { useQueryClient } from '@tanstack/react-query';
import { readNow } from '#/api/read';
import { unavailabilityQuery, useAvailabilityActions } from '#/scheduling/availability/queries';
import type { UnavailabilityQuery } from '#/scheduling/availability/types';
import { listLessons } from '#/scheduling/lessons/api';
import { lessonKeys, putLessons, useLessonActions } from '#/scheduling/lessons/queries';
import type { LessonQuery, ScheduledLesson } from '#/scheduling/lessons/types';
import { useTermProposalActions } from '#/scheduling/proposals/queries';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import type { NameOf } from '#/session/people/directory';
import { fmtStart } from '#/ui/dates';
import { isOpen, periodsOf, unstoredPeriods, type CollisionDecision, type TimeOffForm } from './rules';

type TimeOff = {
  instructorId: string;
  form: TimeOffForm;
  note: string;
  /** Of the lessons that the teacher has seen. */
  decisions: ReadonlyMap<string, CollisionDecision>;
  /** Where the stored time off and the lessons inside are read. */
  timeOff: UnavailabilityQuery;
  lessons: LessonQuery;
  nameOf: NameOf;
};

/** The time off is stored, but not every lesson went the way it should: one line for each of them. */
export class UndecidedLessons extends Error {}

/**
 * Stores time off and carries out what was decided about each lesson inside. It begins with what stands at this moment,
 * so a save that broke off is finished by the next one, and nothing is done twice.
 */
export function useSaveTimeOff() {
  const client = useQueryClient();
  const { createUnavailability } = useAvailabilityActions();
  const { cancel } = useLessonActions();
  const { ask } = useTermProposalActions();

  return async ({ instructorId, form, note: typed, decisions, timeOff, lessons: inside, nameOf }: TimeOff) => {
    const note = typed.trim() || undefined;
    const [stored, lessons] = await Promise.all([
      readNow(client, unavailabilityQuery(timeOff)),
      readNow(client, { queryKey: lessonKeys.list(inside), queryFn: () => listLessons(inside) }),
    ]);

    for (const period of unstoredPeriods(periodsOf(form), stored))
      await createUnavailability.mutateAsync({ instructorId, ...period, ...(note && { note }) });

    const carryOut = async (lesson: ScheduledLesson) => {
      const { id } = lesson;
      if (decisions.get(id) === 'cancel') return cancel.mutateAsync({ id, note });
      const pendingProposal = await ask.mutateAsync(id);
      putLessons(client, new Map([[id, { ...lesson, pendingProposal }]]));
    };

    const failures: string[] = [];
    for (const lesson of lessons.filter((one) => isOpen(one, decisions.get(one.id))))
      try {
        await carryOut(lesson);
      } catch (failure) {
        const { startsAt, studentId } = lesson;
        const title = `${fmtStart(startsAt)} ${nameOf(studentId) ?? ''}`.trim();
        failures.push(`${title}: ${requestErrorMessage(failure, 'nie udało się')}`);
      }
    if (failures.length > 0) throw new UndecidedLessons(failures.join('\n'));
  };
}
