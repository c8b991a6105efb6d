import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { latestFirst } from '#/scheduling/terms/order';
import type { Summaries } from '../summary/published';

export type EarlierFilter = 'all' | 'withSummary' | 'withTasks';

export const EMPTY_TEXT: Record<EarlierFilter, string> = {
  all: 'Brak wcześniejszych lekcji.',
  withSummary: 'Żadna lekcja nie ma jeszcze podsumowania.',
  withTasks: 'Brak lekcji z zadaniami.',
};

/** The latest first. A lesson that nobody has marked yet is over all the same. */
export const earlierLessons = (lessons: readonly ScheduledLesson[], now: Date) =>
  lessons
    .filter(({ status, awaiting, endsAt }) => status !== 'CANCELLED' && !awaiting && Date.parse(endsAt) < now.getTime())
    .sort(latestFirst);

export function passes(filter: EarlierFilter, { hasSummary, tasks }: ReturnType<Summaries['of']>): boolean {
  if (filter === 'withSummary') return hasSummary;
  return filter === 'all' || tasks.length > 0;
}
