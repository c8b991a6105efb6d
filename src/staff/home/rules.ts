// What waits for a member of staff: in words, and where to begin.

import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { LessonTodo } from '#/scheduling/todo/types';
import type { AppRole } from '#/session/roles';
import { plural } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';

export type StaffRole = Exclude<AppRole, 'billing' | 'student'>;

export type Waiting = {
  /** Proposals of terms. */
  requests: number;
  /** Texts by AI that students get once they are approved. */
  summaries: number;
  todo?: LessonTodo;
};

/** Everything that waits for the person, counted; empty when nothing does. */
export const waitingTitle = ({ requests, summaries, todo }: Waiting) =>
  dotted(
    requests > 0 && `${plural(requests, 'prośba', 'prośby', 'próśb')} o termin`,
    summaries > 0 && plural(summaries, 'podsumowanie', 'podsumowania', 'podsumowań'),
    (todo?.counts.toMark ?? 0) > 0 && `${todo?.counts.toMark} do oznaczenia`,
  );

/** What opens over the home. */
export type HomeSheet =
  | { kind: 'lesson' | 'attendance'; lesson: ScheduledLesson }
  | { kind: 'decisions'; tab: 'requests' | 'summaries' };

/** Where to begin with what waits; null when only the calendar has it. */
export function firstWaiting({ requests, summaries, todo }: Waiting): HomeSheet | null {
  if (requests > 0) return { kind: 'decisions', tab: 'requests' };
  if (summaries > 0) return { kind: 'decisions', tab: 'summaries' };
  const [first] = todo?.toMark ?? [];
  return first ? { kind: first.attendanceRequired ? 'attendance' : 'lesson', lesson: first.lesson } : null;
}
