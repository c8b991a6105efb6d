// The refusal of a term at which the teacher already has a lesson. Staff may save all the same.

import { ApiError } from '#/api/problems';
import { fmtDayRange } from '#/ui/dates';

export type TimeConflict = {
  lessonId?: string;
  startsAt: string;
  endsAt: string;
  studentName?: string | null;
  groupId?: string | null;
};

export const CONFLICT_LINES_LIMIT = 5;

const CODE = 'time_conflict';

const isConflict = (item: unknown): item is TimeConflict => {
  const { startsAt, endsAt } = (item ?? {}) as Record<string, unknown>;
  return typeof startsAt === 'string' && typeof endsAt === 'string';
};

/** The clashing lessons, perhaps none of them named; null for any other failure. */
export function timeConflictsOf(error: unknown): TimeConflict[] | null {
  if (!(error instanceof ApiError) || error.status !== 409) return null;
  const { code, detail, conflicts } = (error.body ?? {}) as Record<string, unknown>;
  if (code !== CODE && detail !== CODE) return null;
  return Array.isArray(conflicts) ? conflicts.filter(isConflict) : [];
}

/** Ola Lis · pon 3 mar, 16:00–17:00 */
export function conflictLine({ studentName, groupId, startsAt, endsAt }: TimeConflict): string {
  const name = studentName?.trim() || (groupId ? 'Zajęcia grupowe' : 'Lekcja');
  return `${name} · ${fmtDayRange(startsAt, endsAt)}`;
}

export function conflictTitle(count: number): string {
  if (count === 0) return 'Ten termin koliduje z inną lekcją.';
  return count === 1 ? 'Ten termin koliduje z lekcją:' : `Ten termin koliduje z ${count} lekcjami:`;
}
