// Where a student's lesson stands in time. All of a screen's texts come from one clock value, so they agree.

import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/rules';
import { daysBetween, fmtTime, fmtWeekday, MINUTE_MS, plural, type Instant } from '#/ui/dates';

export type LessonPhase = 'ended' | 'live' | 'soon' | 'today' | 'tomorrow' | 'later';

type Span = Pick<ScheduledLesson, 'startsAt' | 'endsAt'>;

const SOON_MINUTES = 10;
export const NEXT_LESSONS_LIMIT = 3;

export const isActiveLesson = (status: ScheduledLesson['status']) => status === 'PLANNED';

const msToStart = ({ startsAt }: Pick<Span, 'startsAt'>, now: Date) => Date.parse(startsAt) - now.getTime();

export function lessonPhase(lesson: Span, now: Date): LessonPhase {
  if (now.getTime() > Date.parse(lesson.endsAt)) return 'ended';
  const wait = msToStart(lesson, now);
  if (wait <= 0) return 'live';
  // Before the day: a lesson at 00:05 is soon, not tomorrow.
  if (wait <= SOON_MINUTES * MINUTE_MS) return 'soon';
  const days = daysBetween(now, lesson.startsAt);
  return days === 0 ? 'today' : days === 1 ? 'tomorrow' : 'later';
}

function countdown(ms: number): string {
  const minutes = Math.round(ms / MINUTE_MS);
  if (minutes < 60) return `za ${minutes} min`;
  const rest = minutes % 60;
  return `za ${Math.floor(minutes / 60)} h${rest ? ` ${rest} min` : ''}`;
}

export function phaseBadge(lesson: Span, now: Date): string {
  switch (lessonPhase(lesson, now)) {
    case 'ended':
      return 'zakończona';
    case 'live':
      return `trwa · do ${fmtTime(lesson.endsAt)}`;
    case 'soon':
      return `za ${Math.ceil(msToStart(lesson, now) / MINUTE_MS)} min`;
    case 'today':
      return countdown(msToStart(lesson, now));
    case 'tomorrow':
      return 'jutro';
    case 'later':
      return `za ${plural(daysBetween(now, lesson.startsAt), 'dzień', 'dni', 'dni')}`;
  }
}

export const heroLabel = (lesson: Span, now: Date) =>
  lessonPhase(lesson, now) === 'live' ? 'Trwa lekcja' : 'Najbliższa lekcja';

export function rowDayLabel(at: Instant, now: Date): string {
  const days = daysBetween(now, at);
  if (days === 0) return 'Dziś';
  return days === 1 ? 'Jutro' : fmtWeekday(at);
}

/** What lies ahead or runs, the next first. */
const upcomingLessons = (lessons: readonly ScheduledLesson[], now: Date) =>
  lessons.filter(({ status, endsAt }) => isActiveLesson(status) && Date.parse(endsAt) >= now.getTime()).sort(byStart);

/** The next lesson and those after it. A request that nobody has agreed to is no lesson to get ready for. */
export function nextAndRest(lessons: readonly ScheduledLesson[], now: Date) {
  const upcoming = upcomingLessons(lessons, now);
  const next = upcoming.find(({ awaiting }) => !awaiting) ?? null;
  return { next, rest: upcoming.filter((lesson) => lesson !== next) };
}

export const lastSummarizedLesson = (lessons: readonly ScheduledLesson[], hasSummary: (lessonId: string) => boolean) =>
  lessons
    .filter(({ id, status }) => status === 'COMPLETED' && hasSummary(id))
    .sort(byStart)
    .at(-1) ?? null;
