// The lessons of every course, in their order. How far someone is with them stands in progress.ts.

import { idOf, onReset, Problem } from '../base/index.ts';
import { courseIds } from './courses.ts';
import { matematyka } from './programmes/matematyka.ts';
import { angielski, szachy } from './programmes/others.ts';
import type { PlannedLesson, Programme } from './programmes/programme.ts';
import { przyroda } from './programmes/przyroda.ts';
import { python } from './programmes/python.ts';

export type Lesson = PlannedLesson & {
  id: string;
  courseId: string;
  /** Within its module. */
  position: number;
};
export type Module = { id: string; title: string; lessons: Lesson[] };

const build = (courseId: string, programme: Programme): [string, Module[]] => [
  courseId,
  programme.map(({ title, lessons }) => ({
    id: idOf(`module/${title}`),
    title,
    lessons: lessons.map((lesson, position) => ({
      ...lesson,
      id: idOf(`curriculum/${lesson.key}`),
      courseId,
      position,
    })),
  })),
];

const programmes = new Map<string, Module[]>();
const lessons = new Map<string, Lesson>();

onReset(() => {
  for (const [courseId, modules] of [
    build(courseIds.matematyka, matematyka),
    build(courseIds.python, python),
    build(courseIds.szachy, szachy),
    build(courseIds.przyroda, przyroda),
    build(courseIds.angielski, angielski),
  ]) {
    programmes.set(courseId, modules);
    for (const lesson of modules.flatMap((one) => one.lessons)) lessons.set(lesson.key, lesson);
  }
});

/** What other subjects call a lesson by: `lessonOf('procenty').id`. */
export function lessonOf(key: string): Lesson {
  const lesson = lessons.get(key);
  if (!lesson) throw new Error(`No lesson is called ${key}`);
  return lesson;
}

export function modulesOf(courseId: string): Module[] {
  const modules = programmes.get(courseId);
  if (!modules) throw new Problem(404, 'not_found');
  return modules;
}

/** The same for the timetable, where a lesson is a meeting and this its topic. */
export function topicOf(key: string) {
  const { id: curriculumLessonId, title } = lessonOf(key);
  return { curriculumLessonId, title };
}

/** Those that are still part of the course. */
export const lessonsOf = (courseId: string): Lesson[] =>
  modulesOf(courseId).flatMap((module) => module.lessons.filter(({ archived }) => !archived));

/** Those of them that are taught: tests are not. */
export const taughtLessonsOf = (courseId: string) => lessonsOf(courseId).filter(({ type }) => !type);
