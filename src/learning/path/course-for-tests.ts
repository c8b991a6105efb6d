// A small course, as the tests of the path need it.

import type { ClassState } from '#/courses/coverage/types';
import type { Curriculum, CurriculumLesson } from '#/courses/curriculum/types';
import type { LessonCompletion, LessonPractice, PracticeOverview } from '../practice/types';
import { buildPath } from './build';
import { mainAction } from './next';
import type { PathKind } from './types';

export type Completion = Omit<Partial<LessonCompletion>, 'quiz'> & { quiz?: Partial<LessonCompletion['quiz']> };
export const completion = ({ quiz, ...fields }: Completion = {}): LessonCompletion => ({
  lessonId: 'x',
  quiz: { passed: false, bestPct: null, attempts: 0, questionCount: 0, passPercent: 80, ...quiz },
  assignments: { total: 0, done: 0 },
  test: null,
  completed: false,
  ...fields,
});

export type Planned = Partial<CurriculumLesson & LessonPractice> & { inClass?: ClassState };

/** A course of one module for each list of lessons, which are called a, b, c… in their order. */
export function course(modules: Planned[][], kind: PathKind = {}, overview: Partial<PracticeOverview> = {}) {
  let next = 0;
  const named = modules.map((module) => module.map((lesson) => ({ ...lesson, id: String.fromCharCode(97 + next++) })));
  const lessons = named.flat();
  const curriculum: Curriculum = {
    id: 'c',
    courseId: 'c',
    version: 1,
    modules: named.map((module, index) => ({
      id: `${index}`,
      title: `M${index}`,
      position: index,
      lessons: module.map((lesson, position) => ({
        type: 'LESSON',
        description: null,
        topics: [],
        interactivePassed: null,
        recommended: null,
        position,
        title: lesson.id.toUpperCase(),
        ...lesson,
      })),
    })),
  };
  const practice: PracticeOverview = {
    courseId: 'c',
    gamification: true,
    streak: { days: 3, best: 3, todayDone: false },
    dailyGoal: { goal: 1, done: 0 },
    points: { today: 0, week: 0 },
    reviewDue: 0,
    mistakes: 0,
    days: [],
    lessons: lessons.map((lesson) => ({
      lessonId: lesson.id,
      questionCount: lesson.questionCount ?? 0,
      mastery: lesson.mastery ?? 0,
      due: lesson.due ?? 0,
      last: null,
      completion: lesson.completion ?? null,
    })),
    ...overview,
  };
  const classes = new Map(lessons.flatMap(({ id, inClass }) => (inClass ? [[id, inClass] as const] : [])));
  const path = buildPath(curriculum, practice, classes, kind.selfPaced, kind.classic);
  return { path, practice, main: mainAction(practice, path) };
}
