import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { getLesson } from '../lessons/api';
import { findLesson } from '../lessons/find';
import { putLesson, putLessons } from '../lessons/queries';
import type { ScheduledLesson } from '../lessons/types';
import { startsThen } from '../terms/rules';
import { useScheduleMutation } from '../writing/write';
import { getLessonTodo, markLessons, proposeFreedSlot, recordAttendance, undoLessonMarks } from './api';
import { absentIds, isSameChoice, markedLessons, withoutMarked } from './rules';
import type { LessonTodo, MarkOutcome, MarkResult, MarkUndo } from './types';

const TODO_KEY = [ROOT.todo, 'lessons'];

export const useLessonTodo = (enabled = true) =>
  useQuery({ queryKey: TODO_KEY, queryFn: getLessonTodo, refetchInterval: 60_000, enabled });

/** What a write about several lessons has come to, by how each of them stands; null if it has changed none. */
async function findMarked(ids: string[], isSo: (lesson: ScheduledLesson) => boolean): Promise<MarkResult | null> {
  const lessons = await Promise.all(ids.map(getLesson));
  const results = lessons.map((lesson) => ({
    id: lesson.id,
    status: isSo(lesson) ? 'OK' : 'ILLEGAL_TRANSITION',
    lesson: { ...lesson, status: lesson.lifecycle },
  }));
  const succeeded = lessons.filter(isSo).length;
  return succeeded > 0 ? { results, succeeded } : null;
}

const idsOf = (items: MarkUndo[]) => items.map(({ lessonId }) => lessonId);

async function findOffer(slotId: string, candidateId: string) {
  const [slot, candidate] = await Promise.all([getLesson(slotId), getLesson(candidateId)]);
  return startsThen(candidate.pendingProposal ?? {}, slot.startsAt) ? undefined : null;
}

type Attendance = { id: string; absent: string[] };

const findAttendance = ({ id, absent }: Attendance) =>
  findLesson(
    id,
    ({ status, attendance }) => status === 'COMPLETED' && isSameChoice(absentIds(attendance), new Set(absent)),
  );

export const useTodoActions = () => ({
  mark: useScheduleMutation(
    ({ ids, outcome }: { ids: string[]; outcome: MarkOutcome }, key) => markLessons(ids, outcome, key),
    (client, { results }) => {
      client.setQueryData<LessonTodo>(TODO_KEY, (todo) => todo && withoutMarked(todo, results));
      putLessons(client, markedLessons(results));
    },
    { find: (_, { ids, outcome }) => findMarked(ids, ({ status }) => status === outcome) },
  ),
  undo: useScheduleMutation(
    (items: MarkUndo[], key) => undoLessonMarks(items, key),
    (client, { results }) => putLessons(client, markedLessons(results)),
    { find: (_, items) => findMarked(idsOf(items), ({ status }) => status === 'PLANNED') },
  ),
  attendance: useScheduleMutation(({ id, absent }: Attendance, key) => recordAttendance(id, absent, key), putLesson, {
    find: (_, sent) => findAttendance(sent),
  }),
  proposeFreed: useScheduleMutation(
    ({ lessonId, candidateLessonId }: { lessonId: string; candidateLessonId: string }, key) =>
      proposeFreedSlot(lessonId, candidateLessonId, key),
    undefined,
    { find: (_, { lessonId, candidateLessonId }) => findOffer(lessonId, candidateLessonId) },
  ),
});
