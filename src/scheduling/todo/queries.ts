import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { hasFailed } from '#/api/read';
import { getLesson, listLessons } from '../lessons/api';
import { findLesson } from '../lessons/find';
import { putLesson, putLessons, useLessons } from '../lessons/queries';
import type { LessonQuery, ScheduledLesson } from '../lessons/types';
import { startsThen } from '../terms/rules';
import { useScheduleMutation } from '../writing/write';
import { getLessonTodo, markLessons, proposeFreedSlot, recordAttendance, undoLessonMarks } from './api';
import { absentIds, isSameChoice, markedLessons, withoutMarked } from './rules';
import type { LessonTodo, MarkOutcome, MarkResult, MarkUndo } from './types';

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

/** Who is stored as absent from a group's lesson; null while nobody knows. */
export function useStoredAbsence(lesson: ScheduledLesson | undefined, isOpen = true) {
  const isKnown = !lesson?.groupId || Boolean(lesson.attendance);
  const list = useLessons(isKnown ? null : withAttendance(lesson), isOpen);
  const listed = list.data?.find(({ id, version }) => id === lesson?.id && version >= lesson.version);
  const known = isKnown ? lesson : listed;
  return { absent: known ? absentIds(known.attendance) : null, hasFailed: hasFailed(list), refetch: list.refetch };
}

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

async function findAttendance({ id, absent }: Attendance) {
  const lesson = await findLesson(id, ({ status }) => status === 'COMPLETED');
  const recorded = lesson && (await listLessons(withAttendance(lesson))).find((one) => one.id === id);
  return recorded && isSameChoice(absentIds(recorded.attendance), new Set(absent)) ? recorded : null;
}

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
