import { fmtDayShort, fmtRange, fmtTime, plural } from '#/ui/dates';
import { toLesson } from '../lessons/api';
import type { AttendanceEntry, ScheduledLesson } from '../lessons/types';
import type { FreedSlot, LessonTodo, MarkOutcome, MarkResults, MarkSummary } from './types';

const succeeded = (results: MarkResults) => results.filter(({ status }) => status === 'OK');

/** The marked lessons as they now are, by id. */
export const markedLessons = (results: MarkResults): Map<string, ScheduledLesson> =>
  new Map(succeeded(results).flatMap(({ id, lesson }) => (lesson ? [[id, toLesson(lesson)]] : [])));

/** The to-do without the lessons just marked, until it is fetched again. */
export function withoutMarked(todo: LessonTodo, results: MarkResults): LessonTodo {
  const marked = new Set(succeeded(results).map(({ id }) => id));
  if (marked.size === 0) return todo;
  const toMark = todo.toMark.filter(({ lesson }) => !marked.has(lesson.id));
  return { ...todo, toMark, toMarkTotal: Math.max(0, todo.toMarkTotal - (todo.toMark.length - toMark.length)) };
}

export function summarizeMark(results: MarkResults): MarkSummary {
  const done = succeeded(results);
  const failedIds = results.filter(({ status }) => status !== 'OK').map(({ id }) => id);
  return {
    undo: done.flatMap(({ id, lesson }) => (lesson ? { lessonId: id, expectedVersion: lesson.version } : [])),
    done: done.length,
    failed: failedIds.length,
    failedIds,
  };
}

export function markText(outcome: MarkOutcome, { done, failed }: MarkSummary): string {
  const held = outcome === 'COMPLETED';
  if (failed > 0) return `Oznaczono ${done}, nie udało się ${failed}.`;
  if (done === 1) return held ? 'Lekcja zaliczona.' : 'Zapisano nieobecność.';
  const count = plural(done, 'lekcja oznaczona', 'lekcje oznaczone', 'lekcji oznaczonych');
  return `${count} (${held ? 'zaliczone' : 'nieobecność'}).`;
}

export function toggleId(ids: ReadonlySet<string>, id: string): Set<string> {
  const next = new Set(ids);
  if (!next.delete(id)) next.add(id);
  return next;
}

/** What is still selected after the list has changed, in the order in which it was chosen. */
export function pruneSelection(selected: ReadonlySet<string>, list: readonly { id: string }[]) {
  const listed = new Set(list.map(({ id }) => id));
  return new Set([...selected].filter((id) => listed.has(id)));
}

export const absentIds = (attendance: AttendanceEntry[] | null | undefined) =>
  new Set(attendance?.filter(({ present }) => present !== true).map(({ studentId }) => studentId));

/** Of these students, those who take part now: the service takes no word about somebody who has left the group. */
export const takingPart = (ids: ReadonlySet<string>, { participants = [] }: Pick<ScheduledLesson, 'participants'>) =>
  new Set(participants.map(({ studentId }) => studentId).filter((id) => ids.has(id)));

export const isSameChoice = (a: ReadonlySet<string>, b: ReadonlySet<string>) =>
  a.size === b.size && [...a].every((id) => b.has(id));

export const freedHeadline = ({ startsAt, endsAt }: FreedSlot) =>
  `Wolne: ${fmtDayShort(startsAt)} ${fmtRange(startsAt, endsAt)}`;

export const freedOffer = ({ candidate }: FreedSlot, name: string) =>
  candidate
    ? `${name} może przyjść o ${fmtTime(candidate.toStartsAt)} zamiast ${fmtTime(candidate.fromStartsAt)}`
    : null;
