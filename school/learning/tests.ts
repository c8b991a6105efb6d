// Tests of the courses: one passed or failed for good, one open, one still ahead; one of a minute, and one for the
// teacher's eyes only, which Hania has begun.

import type { SentTest } from '#/learning/tests/queries.ts';
import { at, found, idOf, now, perSchool } from '../base/index.ts';
import { lessonOf, lessonsOf } from '../courses/lessons.ts';
import type { User } from '../people/people.ts';
import { sowa, type School } from '../people/schools.ts';
import { attemptsOf } from './attempts.ts';
import { isUnlocked } from './progress.ts';

export type Test = Omit<SentTest, 'open'> & {
  /** Students don't see how they did. */
  withheld?: boolean;
};

/**
 * The id is made from the lesson's key, so plan('minutowka', …) is found elsewhere as
 * idOf('test/minutowka'), and a new key means a new id. The given fields come last and replace the
 * defaults, timeLimitMinutes: null included, which means no limit.
 */
const plan = (lesson: string, sources: string[], fields: Partial<Test> = {}): Test => ({
  id: idOf(`test/${lesson}`),
  courseId: lessonOf(lesson).courseId,
  lessonId: lessonOf(lesson).id,
  sourceLessonIds: sources.map((key) => lessonOf(key).id),
  questionCount: 12,
  timeLimitMinutes: 30,
  maxAttempts: 2,
  passPercent: 60,
  reveal: 'AFTER_CLOSE',
  status: 'PUBLISHED',
  ...fields,
});

/**
 * Dates are counted from today, so each test keeps its state whenever the school is started. The
 * draft shares its lesson with the trial exam and would get the same id from plan, hence the id of
 * its own. Other schools have no tests.
 */
const tests = perSchool<Test[]>((school) =>
  school === sowa
    ? [
        plan('ulamki-sprawdzian', ['ulamki', 'procenty'], { opensAt: at(-24, '08:00'), closesAt: at(-10, '20:00') }),
        plan('diagnoza', ['ulamki', 'procenty', 'potegi'], {
          questionCount: 8,
          timeLimitMinutes: null,
          maxAttempts: 1,
          opensAt: at(-2, '08:00'),
          reveal: 'NEVER',
          withheld: true,
        }),
        plan('minutowka', ['potegi'], {
          questionCount: 4,
          timeLimitMinutes: 1,
          maxAttempts: 5,
          opensAt: at(-1, '08:00'),
          reveal: 'IMMEDIATE',
        }),
        plan('potegi-sprawdzian', ['potegi', 'pierwiastki', 'rownania'], {
          questionCount: 15,
          timeLimitMinutes: 40,
          opensAt: at(-1, '08:00'),
          closesAt: at(3, '20:00'),
          reveal: 'AFTER_PASS',
        }),
        plan('probny-egzamin', ['trojkaty', 'pitagoras', 'bryly'], {
          questionCount: 14,
          timeLimitMinutes: 100,
          maxAttempts: 1,
          opensAt: at(9, '09:00'),
          closesAt: at(9, '12:00'),
        }),
        plan('python-sprawdzian', ['listy', 'funkcje'], {
          questionCount: 8,
          timeLimitMinutes: null,
          reveal: 'IMMEDIATE',
        }),
        { ...plan('probny-egzamin', [], { status: 'DRAFT' }), id: idOf('test/draft') },
      ]
    : [],
);

/**
 * Without a courseId nothing matches, and the list is empty.
 */
export const testsOf = (school: School, courseId?: string) => tests(school).filter((one) => one.courseId === courseId);
export const testOf = (school: School, testId: string) => found(tests(school), testId);

/**
 * A missing date sets no bound. The opening moment itself counts as open, the closing moment as
 * closed, and a draft is never open.
 */
export const isOpen = ({ opensAt, closesAt, status }: Test) =>
  status === 'PUBLISHED' && (!opensAt || Date.parse(opensAt) <= now()) && (!closesAt || Date.parse(closesAt) > now());

const dayOf = new Intl.DateTimeFormat('pl-PL', { day: 'numeric', month: 'long' });
const timeOf = new Intl.DateTimeFormat('pl-PL', { hour: 'numeric', minute: '2-digit' });

/** A test with dates opens for everyone at once, one without them after the lessons before it. */
const isAhead = (student: User, { opensAt, courseId, lessonId }: Test) =>
  !opensAt && !isUnlocked(student, found(lessonsOf(courseId), lessonId));

/** Why this student can't begin the test now. */
export function refusal(student: User, test: Test): string | null {
  const mine = attemptsOf(student, test.lessonId);
  const opensAt = Date.parse(test.opensAt ?? '');
  if (opensAt > now()) return `Sprawdzian otworzy się ${dayOf.format(opensAt)} o ${timeOf.format(opensAt)}.`;
  // The opening is already past here, so this means a closing date gone by or a test that isn't
  // published.
  if (!isOpen(test)) return 'Sprawdzian jest już zamknięty.';
  if (isAhead(student, test)) return 'Najpierw zalicz wcześniejsze lekcje.';
  // For a withheld test this sentence would tell the student the result, so the count of attempts
  // decides instead.
  if (mine.best?.passed && !test.withheld) return 'Sprawdzian już zaliczony. Można świętować.';
  // Somebody in the middle of the last attempt isn't refused: with maxAttempts 1, one attempt and
  // its session open, this gives null. Callers check openSessionId themselves.
  return mine.attempts >= test.maxAttempts && !mine.openSessionId ? 'Wszystkie podejścia wykorzystane.' : null;
}
