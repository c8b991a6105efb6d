// How each student stands with the lessons of a course: what is practised, what is completed, what is open.
import type { SentCompletion } from '../../src/learning/practice/api.ts';
import type { LessonPractice } from '../../src/learning/practice/types.ts';
import { at, perSchool } from '../base/index.ts';
import { courses } from '../directory.ts';
import { isStaff, user, type User } from '../people.ts';
import { sowa } from '../schools.ts';
import { hasPassed } from './attempts.ts';
import { coverageOf } from './coverage.ts';
import { homeworkOf } from './homework.ts';
import { lessonOf, lessonsOf, type Lesson } from './lessons.ts';

const PASS_PERCENT = 80;

export type Practised = {
  mastery: number;
  due: number;
  mistakes: number;
  last: LessonPractice['last'];
  quiz: { attempts: number; bestPercent: number | null };
  /** The student has finished the lesson of a self-paced course. */
  finished: boolean;
};

const practised = (mastery: number, fields: Partial<Practised> = {}): Practised => ({
  mastery,
  due: 0,
  mistakes: 0,
  last: null,
  quiz: { attempts: 0, bestPercent: null },
  finished: false,
  ...fields,
});

const quiz = (attempts: number, bestPercent: number) => ({ quiz: { attempts, bestPercent } });
const last = (daysAgo: number, correct: number) => ({ last: { at: at(-daysAgo, '18:10'), correct, total: 10 } });

const of = (student: User, key: string) => `${student.id}/${lessonOf(key).id}`;

/** By the student's id and the lesson's. */
const records = perSchool<Map<string, Practised>>((school) => {
  if (school !== sowa) return new Map();
  const [zofia, antek, hania, marta] = [user('zofia'), user('antek'), user('hania'), user('marta', sowa)];
  return new Map([
    [of(zofia, 'ulamki'), practised(94, last(20, 10))],
    [of(zofia, 'procenty'), practised(82, { due: 3, mistakes: 1, ...last(13, 8) })],
    [of(zofia, 'potegi'), practised(71, { due: 4, ...last(6, 7) })],
    [of(zofia, 'pierwiastki'), practised(46, { mistakes: 2, ...last(1, 5) })],
    [of(zofia, 'rownania'), practised(0)],
    [of(zofia, 'zmienne'), practised(96, { finished: true, ...quiz(1, 100), ...last(16, 10) })],
    [of(zofia, 'warunki'), practised(85, { due: 2, finished: true, ...quiz(3, 90), ...last(9, 9) })],
    [of(zofia, 'petle'), practised(83, { mistakes: 1, ...quiz(2, 90), ...last(2, 9) })],
    [of(antek, 'ulamki'), practised(38, { due: 5, mistakes: 4, ...last(3, 4) })],
    [of(marta, 'zmienne'), practised(88, { finished: true, ...quiz(2, 80), ...last(5, 8) })],
    [of(marta, 'warunki'), practised(40, { mistakes: 3, ...quiz(1, 60), ...last(1, 6) })],
    [of(hania, 'ulamki'), practised(100, last(4, 10))],
  ]);
});

export function practisedBy(student: User, lesson: Lesson): Practised {
  const all = records(student.school);
  const key = `${student.id}/${lesson.id}`;
  const record = all.get(key) ?? practised(0);
  all.set(key, record);
  return record;
}

export function completionOf(student: User, lesson: Lesson): SentCompletion {
  const { quiz: taken, finished } = practisedBy(student, lesson);
  const isTest = Boolean(lesson.type);
  return {
    lessonId: lesson.id,
    quiz: {
      ...taken,
      passed: (taken.bestPercent ?? 0) >= PASS_PERCENT,
      questionCount: Math.min(10, lesson.questions ?? 0),
      passPercent: PASS_PERCENT,
    },
    assignments: homeworkOf(student, lesson.courseId, lesson.id),
    ...(isTest && { test: { passed: hasPassed(student, lesson.id) } }),
    completed: finished || (isTest && hasPassed(student, lesson.id)),
  };
}

/** Whether nothing is left to do but to finish it. */
export function isReady(student: User, lesson: Lesson): boolean {
  const { quiz: taken, assignments, test } = completionOf(student, lesson);
  return (taken.passed || taken.questionCount === 0) && assignments.done >= assignments.total && test?.passed !== false;
}

/** Classes open lessons one ahead; in a self-paced course each opens the next. */
export function isUnlocked(me: User, lesson: Lesson): boolean {
  const course = courses(me.school).find(({ id }) => id === lesson.courseId);
  if (isStaff(me) || course?.status === 'ARCHIVED') return true;
  const lessons = lessonsOf(lesson.courseId);
  const before = lessons.slice(
    0,
    lessons.findIndex(({ id }) => id === lesson.id),
  );
  if (course?.deliveryMode === 'SELF_PACED') return before.every((one) => completionOf(me, one).completed);
  const subject = { subjectType: 'STUDENT', subjectId: me.id, courseId: lesson.courseId };
  const covered = coverageOf(me.school, subject);
  return before.filter(({ type }) => !type).every(({ id }) => covered.get(id)?.done);
}
