import { expect, test } from 'vitest';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { LessonTodo } from '#/scheduling/todo/types';
import { firstWaiting, waitingTitle } from './rules';

const group = { id: 'group' } as ScheduledLesson;
const todo = (toMark: number, attendanceRequired?: boolean) =>
  ({
    toMark: attendanceRequired === undefined ? [] : [{ lesson: group, attendanceRequired }],
    counts: { toMark },
  }) as unknown as LessonTodo;

test.each([
  ['', { requests: 0, summaries: 0 }, null],
  ['1 prośba o termin · 4 do oznaczenia', { requests: 1, summaries: 0, todo: todo(4, false) }, { tab: 'requests' }],
  ['2 podsumowania · 4 do oznaczenia', { requests: 0, summaries: 2, todo: todo(4, false) }, { tab: 'summaries' }],
  ['4 do oznaczenia', { requests: 0, summaries: 0, todo: todo(4, true) }, { kind: 'attendance', lesson: group }],
  ['1 do oznaczenia', { requests: 0, summaries: 0, todo: todo(1, false) }, { kind: 'lesson', lesson: group }],
  ['3 do oznaczenia', { requests: 0, summaries: 0, todo: todo(3) }, null],
])('“%s”, and where to begin', (title, waiting, first) => {
  expect(waitingTitle(waiting)).toBe(title);
  if (first) expect(firstWaiting(waiting)).toMatchObject(first);
  else expect(firstWaiting(waiting)).toBeNull();
});
