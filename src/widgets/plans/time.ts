// How the widgets tell times, shorter than the app; where a lesson is in time, and when that changes.

import { byStart } from '#/scheduling/terms/rules';
import { daysBetween, fmtDayMonth } from '#/ui/dates';
import type { WidgetLesson } from '../data/types';

const STALE_AFTER_MS = 2 * 3_600_000;
export const STALE_TEXT = 'Nieaktualne · otwórz aplikację';

const WEEKDAYS = ['Nd', 'Pn', 'Wt', 'Śr', 'Cz', 'Pt', 'So'];

/** A time that can't be read makes no number: that is out of date too. */
export const isStale = (fetchedAt: string, now: number) => !(now - Date.parse(fetchedAt) <= STALE_AFTER_MS);

/** Dziś, Jutro, Pt 07.03 */
export function dayLabel(startsAt: string, now: number): string {
  const days = daysBetween(now, startsAt);
  if (days === 0) return 'Dziś';
  return days === 1 ? 'Jutro' : `${WEEKDAYS[new Date(startsAt).getDay()]} ${fmtDayMonth(startsAt)}`;
}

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
