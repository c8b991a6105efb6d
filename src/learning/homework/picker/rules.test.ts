import { expect, test } from 'vitest';
import type { PathModule } from '#/learning/path/types';
import type { HomeworkItem } from '../types';
import { lessonTasks, pickerLessons, submitActionLabel, tasksOfLesson } from './rules';

const module = (title: string, ...lessonIds: string[]) =>
  ({ id: title, title, nodes: lessonIds.map((lessonId) => ({ lessonId, title: `Lekcja ${lessonId}` })) }) as PathModule;

const count = (lessonId: string | null, open: number) => ({ lessonId, open, total: 5 });

test('lessons with open tasks stand in the order of the path, the course first and strangers last', () => {
  const summary = { open: 7, lessons: [count('x', 1), count('b', 2), count('a', 3), count('c', 0), count(null, 1)] };
  const lessons = pickerLessons(summary, { modules: [module('Liczby', 'a', 'c'), module('Figury', 'b', 'a')] });
  expect(lessons.map(({ title, module: where, open }) => [title, where, open])).toEqual([
    ['Zadania kursu', null, 1],
    ['Lekcja a', 'Liczby', 3],
    ['Lekcja b', 'Figury', 2],
    ['Lekcja', null, 1],
  ]);
  expect(pickerLessons(undefined, { modules: [module('Liczby', 'a')] })).toEqual([]);
});

const task = (id: string, lessonId: string | null, practiceLessonIds: string[] = [], submissionForm = 'TEXT') =>
  ({ assignment: { id, lessonId, practiceLessonIds, submissionForm } }) as unknown as HomeworkItem;

const ids = (tasks: HomeworkItem[]) => tasks.map(({ assignment }) => assignment.id);

test('a lesson has its own tasks and those that practise it, but no reports', () => {
  const items = [
    task('own', 'a'),
    task('practice', 'b', ['a']),
    task('course', null),
    task('report', 'a', [], 'REPORT'),
  ];
  expect(ids(tasksOfLesson(items, 'a'))).toEqual(['own', 'practice']);
  expect([ids(lessonTasks(items, 'a')), ids(lessonTasks(items, null))]).toEqual([['own'], ['course']]);
});

test.each([
  [undefined, 'Wybierz lekcję i zadanie'],
  [0, 'Wszystko oddane'],
  [1, '1 otwarte'],
  [5, '5 otwartych'],
  [22, '22 otwarte'],
])('%s open tasks: %s', (open, label) => expect(submitActionLabel(open)).toBe(label));
