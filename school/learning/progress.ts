// How each student stands with the lessons of a course: what is practised, what is completed, what is open.

import type { SentCompletion } from '#/learning/practice/api.ts';
import type { LessonPractice } from '#/learning/practice/types.ts';
import { at, perSchool } from '../base/index.ts';
import { courses } from '../courses/courses.ts';
import { coverageOf } from '../courses/coverage.ts';
import { lessonsOf, type Lesson } from '../courses/lessons.ts';
import { isStaff, user, type AccountName, type User } from '../people/people.ts';
import { sowa } from '../people/schools.ts';
import { hasPassed } from './attempts.ts';
import { homeworkOf } from './homework.ts';
import { questionsOf } from './questions/index.ts';

/**
 * Inclusive: a best quiz result of exactly 80 passes, 79 does not.
 */
export const PASS_PERCENT = 80;

/**
 * One student's standing in one lesson. practisedBy hands out the stored object, so whoever
 * changes a field changes it for all later readers.
 */
export type Practised = {
  mastery: number;
  /** Questions to be asked again, by their ids. */
  due: Set<string>;
  /**
   * Ids as in `due`. The two sets are kept apart, and one question may be in both.
   */
  mistakes: Set<string>;
  last: LessonPractice['last'];
  /**
   * `bestPercent` is null until there is a result, and isPassed counts null as 0.
   */
  quiz: { attempts: number; bestPercent: number | null };
  /** The student has passed the interactive lesson, or said that a lesson of a self-paced course is done. */
  finished: boolean;
};

/**
 * For seeding, `due` and `mistakes` are given as counts, and practised turns them into sets of
 * real question ids.
 */
type Seed = Partial<Omit<Practised, 'due' | 'mistakes'>> & { due?: number; mistakes?: number };

/**
 * Due questions are taken from the front of the lesson's list and mistakes from its end. With 8
 * questions, 5 due and 4 mistakes, places 0 to 4 are due and 7, 6, 5 and 4 are mistakes, so place
 * 4 is in both. A count larger than the list just takes the whole list. `due` and `mistakes` are
 * split off from the other fields because those are spread last, over the defaults, and would
 * otherwise put the bare counts where the sets belong.
 */
function practised(key: string, mastery: number, { due = 0, mistakes = 0, ...fields }: Seed = {}): Practised {
  const ids = questionsOf(key).map(({ id }) => id);
  return {
    mastery,
    due: new Set(ids.slice(0, due)),
    mistakes: new Set(ids.toReversed().slice(0, mistakes)),
    last: null,
    quiz: { attempts: 0, bestPercent: null },
    finished: false,
    ...fields,
  };
}

/**
 * Returns a wrapped field, ready to be spread into a seed.
 */
const quiz = (attempts: number, bestPercent: number) => ({ quiz: { attempts, bestPercent } });
/**
 * Sessions are seeded as ten questions each, so `correct` should stay between 0 and 10.
 */
const last = (daysAgo: number, correct: number) => ({ last: { at: at(-daysAgo, '18:10'), correct, total: 10 } });

/** By the student's id and the lesson's key. */
const records = perSchool<Map<string, Practised>>((school) => {
  const all = new Map<string, Practised>();
  // Other schools start with an empty map, which practisedBy fills as lessons are asked for.
  if (school !== sowa) return all;
  // The key has to be built just as in practisedBy, or the seeded record would never be found.
  const seed = (account: AccountName, key: string, mastery: number, fields?: Seed) =>
    all.set(`${user(account).id}/${key}`, practised(key, mastery, fields));
  seed('zofia', 'ulamki', 94, { finished: true, ...last(20, 10) });
  seed('zofia', 'procenty', 82, { due: 3, mistakes: 1, finished: true, ...last(13, 8) });
  seed('zofia', 'potegi', 71, { due: 4, ...last(6, 7) });
  seed('zofia', 'pierwiastki', 46, { mistakes: 2, ...last(1, 5) });
  seed('zofia', 'zmienne', 96, { finished: true, ...quiz(1, 100), ...last(16, 10) });
  seed('zofia', 'warunki', 85, { due: 2, finished: true, ...quiz(3, 90), ...last(9, 9) });
  // Shows how passing differs from completing: 90 passes the quiz, but the lesson is not finished,
  // so that flag still has to be set.
  seed('zofia', 'petle', 83, { mistakes: 1, ...quiz(2, 90), ...last(2, 9) });
  seed('antek', 'ulamki', 38, { due: 5, mistakes: 4, ...last(3, 4) });
  seed('marta', 'zmienne', 88, { finished: true, ...quiz(2, 80), ...last(5, 8) });
  seed('marta', 'warunki', 40, { mistakes: 3, ...quiz(1, 60), ...last(1, 6) });
  seed('hania', 'ulamki', 100, { finished: true, ...last(4, 10) });
  return all;
});

/**
 * Creates the record on first sight, with mastery 0 and empty sets, and stores it before
 * returning. Without the store, a change made by the caller, such as the finish route setting
 * `finished`, would be lost with the object. Records go by the lesson's key and not its id, so
 * lessons with the same key share one record for a student.
 */
export function practisedBy(student: User, lesson: Lesson): Practised {
  const all = records(student.school);
  const key = `${student.id}/${lesson.key}`;
  const record = all.get(key) ?? practised(lesson.key, 0);
  all.set(key, record);
  return record;
}

/** By the interactive lesson or by the quiz: nobody is asked for both. */
export const isPassed = ({ finished, quiz: { bestPercent } }: Practised) =>
  finished || (bestPercent ?? 0) >= PASS_PERCENT;

/**
 * Gathers quiz, homework and test into one answer, from which isReady and isUnlocked decide. A
 * passed quiz alone does not make a lesson completed: that takes the `finished` flag or, for a
 * test, a passed attempt. `questionCount` is capped at 10, so a lesson with 8 questions says 8 and
 * one with 14 would say 10.
 */
export function completionOf(student: User, lesson: Lesson): SentCompletion {
  const record = practisedBy(student, lesson);
  // A lesson of whatever type counts as a test, and ordinary lessons have none.
  const isTest = Boolean(lesson.type);
  return {
    lessonId: lesson.id,
    quiz: {
      ...record.quiz,
      passed: isPassed(record),
      questionCount: Math.min(10, questionsOf(lesson.key).length),
      passPercent: PASS_PERCENT,
    },
    assignments: homeworkOf(student, lesson.courseId, lesson.id),
    ...(isTest && { test: { passed: hasPassed(student, lesson.id) } }),
    completed: record.finished || (isTest && hasPassed(student, lesson.id)),
  };
}

/** Whether nothing is left to do but to finish it. */
export function isReady(student: User, lesson: Lesson): boolean {
  const { quiz: taken, assignments, test } = completionOf(student, lesson);
  // A lesson without questions needs no quiz, and one without homework passes with 0 of 0. `test`
  // is missing for ordinary lessons, so only an explicit false holds them back; comparing with
  // true would block every lesson that is not a test.
  return (taken.passed || taken.questionCount === 0) && assignments.done >= assignments.total && test?.passed !== false;
}

/** Classes open lessons one ahead; in a self-paced course each opens the next. */
export function isUnlocked(me: User, lesson: Lesson): boolean {
  // The course is needed for its status and its delivery mode, which select the rule below.
  const course = courses(me.school).find(({ id }) => id === lesson.courseId);
  // Staff see everything, and an archived course is open to all its readers whatever they have
  // completed.
  if (isStaff(me) || course?.status === 'ARCHIVED') return true;
  const lessons = lessonsOf(lesson.courseId);
  // The lessons ahead of this one, in course order. For the first lesson the list is empty, so
  // `every` is true and the lesson is open. The lesson must be among lessonsOf its own course for
  // the cut to fall in the right place.
  const before = lessons.slice(
    0,
    lessons.findIndex(({ id }) => id === lesson.id),
  );
  // Each earlier lesson has to be completed, tests included, so one unfinished lesson closes
  // everything after it.
  if (course?.deliveryMode === 'SELF_PACED') return before.every((one) => completionOf(me, one).completed);
  const subject = { subjectType: 'STUDENT', subjectId: me.id, courseId: lesson.courseId };
  const covered = coverageOf(me.school, subject);
  // In a class, what counts is the coverage recorded for this student, not their practice. Tests
  // are left out, so an untaken test does not close the lessons behind it. A lesson with no
  // coverage entry counts as not done.
  return before.filter(({ type }) => !type).every(({ id }) => covered.get(id)?.done);
}
