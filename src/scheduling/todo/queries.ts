import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { putLesson, putLessons } from '../lessons/queries';
import { useScheduleMutation } from '../writing/write';
import { getLessonTodo, markLessons, proposeFreedSlot, recordAttendance, undoLessonMarks } from './api';
import { markedLessons, withoutMarked } from './rules';
import type { LessonTodo, MarkOutcome, MarkUndo } from './types';

const TODO_KEY = [ROOT.todo, 'lessons'];

export const useLessonTodo = (enabled = true) =>
  useQuery({ queryKey: TODO_KEY, queryFn: getLessonTodo, refetchInterval: 60_000, enabled });

export const useTodoActions = () => ({
  mark: useScheduleMutation(
    ({ ids, outcome }: { ids: string[]; outcome: MarkOutcome }, key) => markLessons(ids, outcome, key),
    (client, { results }) => {
      client.setQueryData<LessonTodo>(TODO_KEY, (todo) => todo && withoutMarked(todo, results));
      putLessons(client, markedLessons(results));
    },
  ),
  undo: useScheduleMutation(
    (items: MarkUndo[], key) => undoLessonMarks(items, key),
    (client, { results }) => putLessons(client, markedLessons(results)),
  ),
  attendance: useScheduleMutation(
    ({ id, absent }: { id: string; absent: string[] }, key) => recordAttendance(id, absent, key),
    putLesson,
  ),
  proposeFreed: useScheduleMutation(
    ({ lessonId, candidateLessonId }: { lessonId: string; candidateLessonId: string }, key) =>
      proposeFreedSlot(lessonId, candidateLessonId, key),
  ),
});
