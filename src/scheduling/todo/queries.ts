import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { hasFailed } from '#/api/read';
import { putLesson, putLessons, useLessons } from '../lessons/queries';
import type { LessonQuery, ScheduledLesson } from '../lessons/types';
import { useScheduleMutation } from '../writing/write';
import { getLessonTodo, markLessons, proposeFreedSlot, recordAttendance, undoLessonMarks } from './api';
import { absentIds, markedLessons, takingPart, withoutMarked } from './rules';
import type { LessonTodo, MarkOutcome, MarkUndo } from './types';

const TODO_KEY = [ROOT.todo, 'lessons'];

export const useLessonTodo = (enabled = true) =>
  useQuery({ queryKey: TODO_KEY, queryFn: getLessonTodo, refetchInterval: 60_000, enabled });

/** A lesson that is read alone may come without its attendance. A list brings it when asked. */
const withAttendance = ({ startsAt, endsAt, groupId }: ScheduledLesson): LessonQuery => ({
  from: startsAt,
  to: endsAt,
  groupId: groupId ?? undefined,
  include: ['attendance'],
});

/** Who of a group is stored as absent from its lesson; null while nobody knows. */
export function useStoredAbsence(lesson: ScheduledLesson | undefined, isOpen = true) {
  const isKnown = !lesson?.groupId || Boolean(lesson.attendance);
  const list = useLessons(isKnown ? null : withAttendance(lesson), isOpen);
  const listed = list.data?.find(({ id, version }) => id === lesson?.id && version >= lesson.version);
  const known = isKnown ? lesson : listed;
  const absent = lesson && known ? takingPart(absentIds(known.attendance), lesson) : null;
  return { absent, hasFailed: hasFailed(list), refetch: list.refetch };
}

export const useTodoActions = () => ({
  mark: useScheduleMutation(
    ({ ids, outcome }: { ids: string[]; outcome: MarkOutcome; versions?: number[] }, key) =>
      markLessons(ids, outcome, key),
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
    ({ id, absent }: { id: string; version?: number; absent: string[] }, key) => recordAttendance(id, absent, key),
    putLesson,
  ),
  proposeFreed: useScheduleMutation(
    ({ lessonId, candidateLessonId }: { lessonId: string; candidateLessonId: string }, key) =>
      proposeFreedSlot(lessonId, candidateLessonId, key),
  ),
});
