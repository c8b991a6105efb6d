import { useQueryClient } from '@tanstack/react-query';
import { useRef } from 'react';
import { errorMessage } from '#/api/error-text';
import { readNow } from '#/api/read';
import { getLesson } from '#/scheduling/lessons/api';
import { lessonKeys } from '#/scheduling/lessons/cache';
import { useLessonActions } from '#/scheduling/lessons/queries';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { useTodoActions } from '#/scheduling/todo/queries';
import { useSheetWrite } from '#/ui/sheet-write';
import { useEndLiveSession } from '../session/queries';

export type Outcome = 'done' | 'absent';

export const isGroup = ({ groupId, participants = [] }: ScheduledLesson) => Boolean(groupId) && participants.length > 0;

const GROUP_ARRIVED = 'To lekcja grupowa. Sprawdź obecność i zapisz jeszcze raz.';

type Finish = {
  liveSessionId: string;
  lesson?: ScheduledLesson;
  outcome: Outcome;
  absent: ReadonlySet<string>;
  onDone: () => void;
};

/** Marks the lesson, then ends its session. Tried again, it does only what is still to do. */
export function useFinish({ liveSessionId, lesson: known, outcome, absent, onDone }: Finish) {
  const client = useQueryClient();
  const { complete, noShow } = useLessonActions();
  const { attendance } = useTodoActions();
  const session = useEndLiveSession();
  const { run, busy, error } = useSheetWrite();
  const isMarked = useRef(false);

  const mark = async (lesson: ScheduledLesson) => {
    const { id, status } = lesson;
    if (isMarked.current || status !== 'PLANNED') return;
    if (isGroup(lesson)) await attendance.mutateAsync({ id, absent: [...absent] });
    else await (outcome === 'done' ? complete : noShow).mutateAsync({ id });
    isMarked.current = true;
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
        // Nobody has seen yet who is on its list.
        if (!known && isGroup(lesson)) throw new Error(GROUP_ARRIVED);
        await mark(lesson);
        await session.mutateAsync(liveSessionId);
      },
      done: onDone,
      notice: () => ({ title: 'Lekcja zapisana i zamknięta' }),
      failed: (failure) =>
        failure instanceof Error && failure.message === GROUP_ARRIVED
          ? GROUP_ARRIVED
          : errorMessage(failure, 'Nie udało się zakończyć lekcji.'),
    });

  return { finish, isSaving: busy !== null, error };
}
