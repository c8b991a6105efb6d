// The small labels that tell staff how a lesson stands.

import { fmtStart } from '#/ui/dates';
import type { ViewerSide } from '../proposals/types';
import { statusLabel, tileState, tileStateLabel, type TileState } from './state';
import type { ScheduledLesson } from './types';

/**
 * The `satisfies` clause makes a new `TileState` without a tone a type error, yet keeps the
 * literal tone names.
 */
const TONE = {
  planned: 'neutral',
  awaiting: 'warn',
  proposal: 'warn',
  moved: 'warn',
  review: 'lime',
  done: 'positive',
  absent: 'danger',
  cancelled: 'danger',
} as const satisfies Record<TileState, string>;

/**
 * Cancelled lessons take their label from `statusLabel`, and moved ones name the old start if it
 * is known. Everything else, including a moved lesson without an old start, falls to
 * `tileStateLabel`.
 */
function labelOf(state: TileState, lesson: ScheduledLesson, side: ViewerSide): string {
  const { previousStartsAt: before } = lesson;
  if (state === 'cancelled') return statusLabel(lesson);
  if (state === 'moved' && before) return `przeniesiona z ${fmtStart(before)}`;
  return tileStateLabel(state, lesson, side);
}

export function lessonStatusChip(lesson: ScheduledLesson, side: ViewerSide, now: Date) {
  const state = tileState(lesson, now);
  return { state, label: labelOf(state, lesson, side), tone: TONE[state] };
}

/** The day plan's chip: a planned lesson counts down to its start. */
export function dayCardChip(lesson: ScheduledLesson, now: Date) {
  const { state, label, tone } = lessonStatusChip(lesson, 'staff', now);
  if (state === 'review') return null;
  if (state !== 'planned') return { label: state === 'moved' ? 'przełożona' : label, tone };

  const toStart = Date.parse(lesson.startsAt) - now.getTime();
  const toEnd = Date.parse(lesson.endsAt) - now.getTime();
  // The phase `IN_PROGRESS` wins over the clock, so a lesson due in 30 minutes may already read
  // "trwa". Otherwise both ends of the lesson count as running.
  if (lesson.phase === 'IN_PROGRESS' || (toStart <= 0 && toEnd >= 0)) return { label: 'trwa', tone: 'lime' } as const;
  if (toEnd < 0) return null;
  // A start 20 seconds away rounds to "za 0 min". Only starts still ahead get this far.
  const minutes = Math.round(toStart / 60_000);
  if (minutes < 60) return { label: `za ${minutes} min`, tone: 'lime' } as const;
  return { label: `za ${Math.round(minutes / 60)} h`, tone: 'muted' } as const;
}
