import { useQueryClient } from '@tanstack/react-query';
import { errorMessage } from '#/api/error-text';
import { refusedByServer } from '#/api/problems';
import { readNow } from '#/api/read';
import { getLesson } from '#/scheduling/lessons/api';
import { lessonKeys, useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTodoActions } from '#/scheduling/todo/queries';
import { takingPart } from '#/scheduling/todo/rules';
import { requestErrorMessage } from '#/scheduling/writing/failures';
import { useSheetWrite } from '#/ui/sheet-write';
import { useEndLiveSession } from '../queries';

export type Outcome = 'done' | 'absent';

export const isGroup = ({ groupId, participants = [] }: ScheduledLesson) => Boolean(groupId) && participants.length > 0;

/** Its outcome is final here; it can be corrected in the calendar. */
export const isMarked = ({ status }: ScheduledLesson) => status !== 'PLANNED';

const ARRIVED_LATE = 'Lekcja dopiero się wczytała. Sprawdź obecność i zapisz jeszcze raz.';

/** Why an outcome was refused is told in the words of the schedule. */
const reasonOf = (failure: unknown, lost: string) =>
  (refusedByServer(failure) ? requestErrorMessage : errorMessage)(failure, lost);

type Finish = {
  liveSessionId: string;
  lesson?: ScheduledLesson;
  outcome: Outcome;
  absent: ReadonlySet<string>;
  onDone: () => void;
};

/** Marks a lesson that nobody has marked yet, then ends its session. */
export function useFinish({ liveSessionId, lesson: known, outcome, absent, onDone }: Finish) {
  const client = useQueryClient();
  const { complete, noShow } = useLessonActions();
  const { attendance } = useTodoActions();
  const session = useEndLiveSession();
  const { run, busy, errorWhile } = useSheetWrite();

  const mark = async (lesson: ScheduledLesson) => {
    const { id, version } = lesson;
    if (isMarked(lesson)) return;
    if (isGroup(lesson)) await attendance.mutateAsync({ id, version, absent: [...takingPart(absent, lesson)] });
    else await (outcome === 'done' ? complete : noShow).mutateAsync({ id, version });
  };

  const finish = () =>
    run({
      send: async () => {
        const lesson =
          known ??
          (await readNow(client, {
            queryKey: lessonKeys.detail(liveSessionId),
            queryFn: () => getLesson(liveSessionId),
          }));
        // The teacher hasn't seen the attendance list yet, or how the lesson was marked before.
        if (!known && (isGroup(lesson) || isMarked(lesson))) throw new Error(ARRIVED_LATE);
        await mark(lesson);
        await session.mutateAsync(liveSessionId);
      },
      done: onDone,
      notice: () => ({ title: 'Lekcja zapisana i zamknięta' }),
      lost: 'Nie udało się zakończyć lekcji.',
      failed: (failure, lost) =>
        failure instanceof Error && failure.message === ARRIVED_LATE ? ARRIVED_LATE : reasonOf(failure, lost),
    });

  return { finish, isSaving: busy !== null, errorWhile };
}
