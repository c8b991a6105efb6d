import { expect, test } from 'vitest';
import type { SentLesson } from '../lessons/types';
import {
  absentIds,
  markedLessons,
  markText,
  pruneSelection,
  summarizeMark,
  takingPart,
  toggleId,
  withoutMarked,
} from './rules';
import type { LessonTodo, MarkResults } from './types';

const sent = (id: string, version = 3) => ({ id, version, status: 'COMPLETED' }) as SentLesson;
const results: MarkResults = [
  { id: 'a', status: 'OK', lesson: sent('a') },
  { id: 'b', status: 'OK' },
  { id: 'c', status: 'ILLEGAL_TRANSITION', lesson: sent('c') },
];

test('of many marks, only those that were made count, show and can be undone', () => {
  expect(summarizeMark(results)).toEqual({
    undo: [{ lessonId: 'a', expectedVersion: 3 }],
    done: 2,
    failed: 1,
    failedIds: ['c'],
  });
  expect([...markedLessons(results).keys()]).toEqual(['a']);
});

const item = (id: string) => ({ lesson: { id }, attendanceRequired: false });

test('marked lessons leave the first page at once', () => {
  const todo = { toMark: ['a', 'b', 'c', 'd'].map(item), toMarkTotal: 12 } as unknown as LessonTodo;
  expect(withoutMarked(todo, results)).toMatchObject({ toMark: [item('c'), item('d')], toMarkTotal: 10 });
  expect(withoutMarked(todo, [{ id: 'a', status: 'GONE' }])).toBe(todo);
});

test.each([
  ['COMPLETED', 2, 1, 'Oznaczono 2, nie udało się 1.'],
  ['COMPLETED', 1, 0, 'Lekcja zaliczona.'],
  ['NO_SHOW', 1, 0, 'Zapisano nieobecność.'],
  ['COMPLETED', 5, 0, '5 lekcji oznaczonych (zaliczone).'],
  ['NO_SHOW', 2, 0, '2 lekcje oznaczone (nieobecność).'],
] as const)('%s, %i done and %i failed: %s', (outcome, done, failed, text) => {
  expect(markText(outcome, { done, failed, undo: [], failedIds: [] })).toBe(text);
});

test('selections', () => {
  expect(toggleId(new Set(['a', 'b']), 'a')).toEqual(new Set(['b']));
  expect(toggleId(new Set(['b']), 'a')).toEqual(new Set(['a', 'b']));
  expect(pruneSelection(new Set(['a', 'b']), [{ id: 'b' }, { id: 'c' }])).toEqual(new Set(['b']));
  expect(
    absentIds([{ studentId: 'a', present: true }, { studentId: 'b', present: false }, { studentId: 'c' }]),
  ).toEqual(new Set(['b', 'c']));
  expect(absentIds(undefined)).toEqual(new Set());
  expect(takingPart(new Set(['b', 'left']), { participants: [{ studentId: 'a' }, { studentId: 'b' }] })).toEqual(
    new Set(['b']),
  );
});
