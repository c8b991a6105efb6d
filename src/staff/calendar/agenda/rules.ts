import { tileStateLabel, type TileState } from '#/scheduling/lessons/state';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/order';
import type { ChipTone } from '#/ui';
import { addDays } from '#/ui/dates';
import type { ColorKey } from '#/ui/theme';

/** The list is flat, so that only the rows in view are drawn. */
export type AgendaRow =
  | { kind: 'day'; day: Date; count: number }
  | { kind: 'lesson'; lesson: ScheduledLesson; isFirst: boolean; isLast: boolean };

/** Days without lessons are left out. */
export const agendaRows = (days: readonly Date[], lessons: readonly ScheduledLesson[]): AgendaRow[] =>
  days.flatMap((day): AgendaRow[] => {
    const end = addDays(day, 1);
    const held = lessons.filter(({ startsAt }) => new Date(startsAt) >= day && new Date(startsAt) < end).sort(byStart);
    if (held.length === 0) return [];
    return [
      { kind: 'day', day, count: held.length },
      ...held.map((lesson, index) => ({
        kind: 'lesson' as const,
        lesson,
        isFirst: index === 0,
        isLast: index === held.length - 1,
      })),
    ];
  });

type AgendaLook = { tone: ChipTone; bar?: ColorKey };

/** A lesson that is just planned has no chip; without a bar colour of its own, the row takes the teacher's. */
export const AGENDA_LOOKS: Partial<Record<TileState, AgendaLook>> = {
  awaiting: { tone: 'warn', bar: 'warnBd' },
  proposal: { tone: 'warn', bar: 'warnBd' },
  moved: { tone: 'warn', bar: 'warnBd' },
  review: { tone: 'lime', bar: 'lime' },
  cancelled: { tone: 'danger', bar: 'dangerBd' },
  done: { tone: 'positive' },
  absent: { tone: 'muted' },
};

export const agendaChip = (state: TileState, lesson: ScheduledLesson) =>
  state === 'awaiting' ? 'czeka' : tileStateLabel(state, lesson);
