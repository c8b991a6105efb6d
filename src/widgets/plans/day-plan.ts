import { lessonsLabel } from '#/learning/plurals';
import { byStart } from '#/scheduling/terms/rules';
import { fmtTime, fmtWeekday, sameDay } from '#/ui/dates';
import type { WidgetData, WidgetLesson } from '../data/types';
import { phaseOf, isStale, STALE_TEXT, type WidgetPhase } from './time';

export type DayPlanRow = {
  key: string;
  time: string;
  who: string;
  topic: string;
  phase: WidgetPhase;
  note: string | null;
  lessonId: string | null;
  startsAt: string;
};

type DayPlanModel = {
  title: string;
  count: string;
  rows: DayPlanRow[];
  /** Lessons of today that have no row. */
  more: number;
  stale: boolean;
  /** In place of rows. */
  empty: string | null;
};

const isHeld = ({ status }: WidgetLesson) => status === 'COMPLETED' || status === 'NO_SHOW';
const phaseIn = (lesson: WidgetLesson, now: number) => (isHeld(lesson) ? 'past' : phaseOf(lesson, now));

function noteOf({ status, endsAt, moved }: WidgetLesson, phase: WidgetPhase): string | null {
  if (phase === 'live') return `do ${fmtTime(endsAt)}`;
  if (status === 'NO_SHOW') return 'nieobecność';
  return moved ? 'przełożona' : null;
}

export function dayPlanView({ lessons, fetchedAt }: WidgetData, now: number, rowCount = 4): DayPlanModel {
  const stale = isStale(fetchedAt, now);
  const today = lessons.filter(({ startsAt }) => sameDay(startsAt, now)).sort(byStart);

  // From the first that isn't over. At the end of the day earlier ones fill the rows.
  const unfinished = today.findIndex((lesson) => phaseIn(lesson, now) !== 'past');
  const lastFirst = Math.max(0, today.length - rowCount);
  const first = unfinished === -1 ? lastFirst : Math.min(unfinished, lastFirst);
  const rows = today.slice(first, first + rowCount).map((lesson, index) => {
    const phase = phaseIn(lesson, now);
    return {
      key: lesson.id ?? `${lesson.startsAt}-${index}`,
      time: fmtTime(lesson.startsAt),
      who: lesson.who,
      topic: lesson.topic ?? 'Lekcja',
      phase,
      note: noteOf(lesson, phase),
      lessonId: lesson.id,
      startsAt: lesson.startsAt,
    };
  });

  return {
    title: `${fmtWeekday(now)} ${new Date(now).getDate()}`,
    count: lessonsLabel(today.length),
    rows,
    more: today.length - rows.length,
    stale,
    empty: today.length > 0 ? null : stale ? STALE_TEXT : 'Dziś bez lekcji.',
  };
}
