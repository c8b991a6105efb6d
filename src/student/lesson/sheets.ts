// The sheets that a student's screens open over a lesson. Only one is open at a time: where one leads to the next, they
// cross.

import { useState } from 'react';
import { useEnterRoom } from '#/live/queries';
import { haptic } from '#/platform/touch/haptics';
import type { ScheduledLesson } from '#/scheduling/lessons/types';

export type ShownSheet =
  | { sheet: 'lesson' | 'move' | 'cancel'; lesson: ScheduledLesson }
  | { sheet: 'request' | 'inbox' };

export function useLessonSheets() {
  const [shown, setShown] = useState<ShownSheet | null>(null);
  const room = useEnterRoom();
  return {
    shown,
    room,
    close: () => setShown(null),
    open: (lesson: ScheduledLesson) => {
      haptic.select();
      setShown({ sheet: 'lesson', lesson });
    },
    move: (lesson: ScheduledLesson) => setShown({ sheet: 'move', lesson }),
    cancel: (lesson: ScheduledLesson) => setShown({ sheet: 'cancel', lesson }),
    request: () => setShown({ sheet: 'request' }),
    inbox: () => setShown({ sheet: 'inbox' }),
    enter: (lesson: ScheduledLesson) => {
      haptic.light();
      setShown(null);
      void room.enter(lesson);
    },
  };
}
