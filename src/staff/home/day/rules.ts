// What the staff home makes of a day: its lessons, the one that comes next, and their sum in words.

import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { byStart } from '#/scheduling/terms/rules';
import { durationMin, fmtMinutes, fmtStart, plural } from '#/ui/dates';
import { dotted } from '#/ui/text/dotted';

type StaffDay = {
  /** The whole school's for admins, in the order of their start. */
  lessons: ScheduledLesson[];
  /** Those that the person teaches. */
  own: ScheduledLesson[];
  /** The one of them that runs or comes next. */
  next?: ScheduledLesson;
};

/** A student's request is no lesson yet. */
const isAgreed = ({ awaiting }: ScheduledLesson) => !awaiting;

export function dayOf(lessons: readonly ScheduledLesson[], uid: string, now: Date): StaffDay {
  const held = lessons.filter(({ status }) => status !== 'CANCELLED').sort(byStart);
  const own = held.filter((lesson) => lesson.instructorId === uid && isAgreed(lesson));
  const next = own.find(
    ({ status, phase, endsAt }) => status === 'PLANNED' && phase !== 'TO_MARK' && Date.parse(endsAt) >= now.getTime(),
  );
  return { lessons: held, own, next };
}

const lessonCount = (lessons: readonly unknown[]) => plural(lessons.length, 'lekcja', 'lekcje', 'lekcji');

function untilStart({ startsAt }: ScheduledLesson, now: Date): string {
  const minutes = Math.round((Date.parse(startsAt) - now.getTime()) / 60_000);
  return minutes > 0 ? `najbliższa za ${minutes} min` : 'lekcja trwa';
}

/** The day in one line. `later` is the person's first lesson after today. */
export function daySummary(
  { lessons, own, next, later }: StaffDay & { later?: ScheduledLesson | null },
  isAdmin: boolean,
  now: Date,
): string {
  if (own.length === 0) {
    const agreed = lessons.filter(isAgreed);
    const today = isAdmin && agreed.length > 0 ? `${lessonCount(agreed)} w szkole` : 'Dziś bez Twoich lekcji';
    return dotted(today, later && `najbliższa ${fmtStart(later.startsAt)}`);
  }
  const minutes = own.reduce((sum, lesson) => sum + durationMin(lesson), 0);
  return dotted(lessonCount(own), fmtMinutes(minutes), next && untilStart(next, now));
}

const MOST_GUESSES = 20;

/**
 * The lessons whose topic is worth a guess, which costs a request for each student: all of a teacher's day, and what
 * comes next in a school's long one.
 */
export const worthGuessing = (lessons: readonly ScheduledLesson[], now: Date) =>
  lessons.length > MOST_GUESSES
    ? lessons.filter(({ endsAt }) => Date.parse(endsAt) >= now.getTime()).slice(0, MOST_GUESSES)
    : lessons;

/** The line under a lesson's name. Colleagues' lessons say whose they are. */
export const lessonLabel = (isOwn: boolean, teacher: string | undefined, topic: string | null) =>
  dotted(!isOwn && (teacher ?? 'Nauczyciel'), topic ?? 'Bez tematu');
