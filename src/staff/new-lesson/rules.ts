// A new lesson or series while it is planned.

import type { Planned } from '#/scheduling/lessons/find';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import { ENROLLMENT_REQUIRED_TEXT, GROUP_REQUIRED_TEXT, type ParticipantMode } from '#/scheduling/people/rules';
import { rruleDayCode } from '#/scheduling/series/rules';
import type { Term } from '#/scheduling/terms/types';
import { durationMin, fmtDayRange, fmtDayTime, plural } from '#/ui/dates';
import type { NoticeInput } from '#/ui/notices';

export type LessonPreset = { studentId?: string; courseId?: string; instructorId?: string; minutes?: number };

/** For another lesson like this one. */
export const presetOf = (lesson: ScheduledLesson): LessonPreset => ({
  studentId: lesson.studentId ?? undefined,
  courseId: lesson.courseId ?? undefined,
  instructorId: lesson.instructorId,
  minutes: durationMin(lesson),
});

export type LessonDraft = {
  mode: ParticipantMode;
  studentId: string;
  groupId: string;
  courseId: string;
  /** A course chosen by hand isn't replaced by the only one that the student has. */
  isCourseChosen: boolean;
  instructorId: string;
  start: Date;
  minutes: number;
  repeat: 'once' | 'weekly' | 'biweekly';
  isEndless: boolean;
  count: number;
};

export const draftOf = (start: Date, preset: LessonPreset = {}): LessonDraft => ({
  mode: 'student',
  studentId: preset.studentId ?? '',
  groupId: '',
  courseId: preset.courseId ?? '',
  isCourseChosen: false,
  instructorId: preset.instructorId ?? '',
  start,
  minutes: preset.minutes ?? 60,
  repeat: 'once',
  isEndless: false,
  count: 8,
});

type Choice = {
  mode: ParticipantMode;
  participant: object | null;
  courseId: string;
  /** The courses in which the student has a place. */
  activeIds: ReadonlySet<string>;
};

/** What is missing before the lesson can be planned. */
export function problemOf({ mode, participant, courseId, activeIds }: Choice): string | null {
  if (mode === 'group' && !participant) return GROUP_REQUIRED_TEXT;
  if (!courseId) return 'Wybierz kurs.';
  return mode === 'group' || (participant && activeIds.has(courseId)) ? null : ENROLLMENT_REQUIRED_TEXT;
}

/** The first planned lesson that the teacher has at that time. */
export const lessonAt = (lessons: readonly ScheduledLesson[], teacherId: string, { startsAt, endsAt }: Term) =>
  lessons.find(
    (lesson) =>
      lesson.instructorId === teacherId &&
      lesson.status === 'PLANNED' &&
      !lesson.awaiting &&
      Date.parse(lesson.startsAt) < Date.parse(endsAt) &&
      Date.parse(lesson.endsAt) > Date.parse(startsAt),
  );

/** FREQ=WEEKLY;INTERVAL=2;BYDAY=TU;COUNT=8 */
export function seriesRule({ start, repeat, isEndless, count }: LessonDraft): string {
  const rule = `FREQ=WEEKLY;INTERVAL=${repeat === 'biweekly' ? 2 : 1};BYDAY=${rruleDayCode(start)}`;
  return isEndless ? rule : `${rule};COUNT=${count}`;
}

/** Lessons of a new series that clash with others are planned all the same. */
/** It may be about the press before, whose reply was lost. */
export function plannedNotice(planned: Planned): NoticeInput {
  if (!('series' in planned))
    return { title: 'Lekcja zaplanowana', body: fmtDayRange(planned.startsAt, planned.endsAt) };
  const { series, warnings = [] } = planned;
  if (warnings.length === 0) return { title: 'Cykl utworzony', body: `Od ${fmtDayTime(series.dtStart)}` };
  const terms = plural(warnings.length, 'termin koliduje', 'terminy kolidują', 'terminów koliduje');
  return { title: 'Cykl utworzony', body: `${terms} z innymi lekcjami — sprawdź kalendarz.` };
}
