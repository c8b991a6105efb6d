// Where a lesson is in time, and when that changes.

import { byStart } from '#/scheduling/terms/rules';
import type { WidgetLesson } from '../data/types';

export type WidgetPhase = 'past' | 'live' | 'upcoming';
type Term = Pick<WidgetLesson, 'startsAt' | 'endsAt'>;

const startOf = ({ startsAt }: Term) => Date.parse(startsAt);
const endOf = ({ endsAt }: Term) => Date.parse(endsAt);
const isOpen = ({ status }: WidgetLesson) => status === 'PLANNED';

export function phaseOf(lesson: Term, now: number): WidgetPhase {
  if (now >= endOf(lesson)) return 'past';
  return now >= startOf(lesson) ? 'live' : 'upcoming';
}

export function currentOrNext(lessons: readonly WidgetLesson[], now: number) {
  const lesson = lessons
    .filter((one) => isOpen(one) && phaseOf(one, now) !== 'past')
    .sort(byStart)
    .at(0);
  return lesson && { lesson, isLive: phaseOf(lesson, now) === 'live' };
}

/** When the next lesson begins or ends: then the widgets show something else. */
export function nextBoundaryAt(lessons: readonly WidgetLesson[], now: number): number | null {
  const ahead = lessons
    .filter(isOpen)
    .flatMap((lesson) => [startOf(lesson), endOf(lesson)])
    .filter((at) => at > now);
  return ahead.length > 0 ? Math.min(...ahead) : null;
}
