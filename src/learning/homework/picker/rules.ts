// Which lesson a task belongs to, for those who hand in from the learn tab or a lesson's page.

import type { LearningPath } from '#/learning/path/types';
import { plural } from '#/ui/dates';
import { isReport } from '../rules';
import type { HomeworkItem, HomeworkSummary } from '../types';

export type PickerLesson = {
  /** Null for the tasks of the course as a whole. */
  lessonId: string | null;
  title: string;
  module: string | null;
  open: number;
  total: number;
};

/** Where the lists that the picker shows stand. */
export type Loading = { isLoading: boolean; isError: boolean; onRetry: () => void };

export const COURSE_TASKS_TITLE = 'Zadania kursu';

/** The lessons with open tasks, in the order of the path. */
export function pickerLessons(summary: HomeworkSummary | undefined, { modules }: Pick<LearningPath, 'modules'>) {
  const open = new Map(summary?.lessons.filter((count) => count.open > 0).map((count) => [count.lessonId, count]));
  const lessons: PickerLesson[] = [];
  const add = (lessonId: string | null, title: string, module: string | null) => {
    const count = open.get(lessonId);
    if (!count) return;
    open.delete(lessonId);
    lessons.push({ lessonId, title, module, open: count.open, total: count.total });
  };
  add(null, COURSE_TASKS_TITLE, null);
  for (const { title: module, nodes } of modules)
    for (const { lessonId, title } of nodes) if (lessonId) add(lessonId, title, module);
  for (const lessonId of open.keys()) if (lessonId) add(lessonId, 'Lekcja', null);
  return lessons;
}

export const lessonTasks = (items: readonly HomeworkItem[], lessonId: string | null) =>
  items.filter((item) => !isReport(item) && (item.assignment.lessonId ?? null) === lessonId);

/** A lesson's own tasks, and those that practise it. */
export const tasksOfLesson = (items: readonly HomeworkItem[], lessonId: string) =>
  items.filter(
    (item) =>
      !isReport(item) &&
      (item.assignment.lessonId === lessonId || item.assignment.practiceLessonIds.includes(lessonId)),
  );

export function submitActionLabel(open: number | null | undefined): string {
  if (typeof open !== 'number') return 'Wybierz lekcję i zadanie';
  return open === 0 ? 'Wszystko oddane' : plural(open, 'otwarte', 'otwarte', 'otwartych');
}
