import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { ToMarkItem } from '#/scheduling/todo/types';
import { fmtStart } from '#/ui/dates';

/** Every lesson once; where two pages have it, the first page is the fresher. */
export function withMore(first: readonly ToMarkItem[], more: readonly ToMarkItem[]): ToMarkItem[] {
  const known = new Set(first.map(({ lesson }) => lesson.id));
  return [...first, ...more.filter(({ lesson }) => !known.has(lesson.id))];
}

/** Lessons whose outcome is the same for all who take part. */
export const selectableOf = (items: readonly ToMarkItem[]) =>
  items.filter(({ attendanceRequired }) => !attendanceRequired).map(({ lesson }) => lesson);

/** śr 5 mar 17:00 · Ułamki */
export function whenAndWhat({ startsAt, topic }: Pick<ScheduledLesson, 'startsAt' | 'topic'>): string {
  const term = fmtStart(startsAt);
  return topic?.trim() ? `${term} · ${topic.trim()}` : term;
}
