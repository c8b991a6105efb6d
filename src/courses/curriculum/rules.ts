import type { Curriculum, CurriculumLesson, CurriculumModule } from './types';

const inOrder = <T extends { position: number }>(all: readonly T[]) => [...all].sort((a, b) => a.position - b.position);

/** The modules as students meet them, each with the lessons that are still part of it. */
export const orderedModules = (modules: readonly CurriculumModule[] = []): CurriculumModule[] =>
  inOrder(modules).map((module) => ({
    ...module,
    lessons: inOrder(module.lessons.filter((lesson) => !lesson.archived)),
  }));

/** Every lesson of a course, first to last: the one source for "next lesson" and "lesson 3 of 12". */
export const orderedLessons = (modules?: readonly CurriculumModule[]): CurriculumLesson[] =>
  orderedModules(modules).flatMap((module) => module.lessons);

export const hasLesson = (curriculum: Curriculum | null, lessonId: string) =>
  curriculum?.modules.some(({ lessons }) => lessons.some(({ id }) => id === lessonId)) ?? false;
