// How a lesson stands, and the words for it, wherever it is shown.

import type { NameOf } from '#/session/people/directory';
import { fmtStart } from '#/ui/dates';
import { proposalChip } from '../proposals/rules';
import type { ViewerSide } from '../proposals/types';
import type { LessonPhaseCode, ScheduledLesson } from './types';

export type TileState = 'awaiting' | 'proposal' | 'moved' | 'review' | 'done' | 'absent' | 'cancelled' | 'planned';

type TileLesson = Pick<
  ScheduledLesson,
  'status' | 'awaiting' | 'phase' | 'moved' | 'pendingProposal' | 'outcome' | 'startsAt' | 'endsAt'
>;

const PHASE_STATE: Partial<Record<LessonPhaseCode, TileState>> = {
  CANCELLED: 'cancelled',
  ABSENT: 'absent',
  DONE: 'done',
  TO_MARK: 'review',
  AWAITING_STUDENT: 'proposal',
  AWAITING_SCHOOL: 'proposal',
};
const STATUS_STATE = { PLANNED: null, CANCELLED: 'cancelled', NO_SHOW: 'absent', COMPLETED: 'done' } as const;

/** Of two copies of a lesson the fresher one. A request is no lesson yet and has only the one. */
export const fresher = (item: ScheduledLesson, detail: ScheduledLesson | undefined) =>
  detail && !item.awaiting && detail.version >= item.version ? detail : item;

export const hasEnded = ({ endsAt }: Pick<ScheduledLesson, 'endsAt'>, now: Date) => Date.parse(endsAt) < now.getTime();

/**
 * The lesson is over and nobody has said how it went. No screen asks for it yet: the lists ask the service, which knows
 * it too.
 */
export function awaitsMark(lesson: TileLesson, now = new Date()): boolean {
  if (lesson.awaiting || lesson.status !== 'PLANNED') return false;
  return lesson.phase ? lesson.phase === 'TO_MARK' : hasEnded(lesson, now);
}

export function tileState(lesson: TileLesson, now = new Date()): TileState {
  const { awaiting, phase, status, moved, pendingProposal } = lesson;
  if (awaiting) return 'awaiting';
  const calm = moved ? 'moved' : 'planned';
  if (phase === 'PLANNED' || phase === 'IN_PROGRESS') return calm;
  const told = (phase && PHASE_STATE[phase]) ?? STATUS_STATE[status];
  if (told) return told;
  if (pendingProposal) return 'proposal';
  return !phase && status === 'PLANNED' && hasEnded(lesson, now) ? 'review' : calm;
}

const STATE_LABEL: Record<TileState, string> = {
  awaiting: 'prośba o termin',
  proposal: 'czeka',
  moved: 'przełożona',
  review: 'do oznaczenia',
  done: 'zaliczona',
  absent: 'nieobecność',
  cancelled: 'odwołana',
  planned: 'zaplanowana',
};

export const tileStateLabel = (state: TileState, { pendingProposal }: TileLesson, side: ViewerSide = 'staff') =>
  state === 'proposal' && pendingProposal ? proposalChip(pendingProposal, side) : STATE_LABEL[state];

const STATUS_LABEL: Record<string, string> = {
  PLANNED: 'zaplanowana',
  COMPLETED: 'zaliczona',
  NO_SHOW: 'nieobecność',
  CANCELLED: 'odwołana',
};

export function statusLabel({ status, outcome }: Pick<ScheduledLesson, 'status' | 'outcome'>): string {
  if (status === 'CANCELLED' && outcome === 'CANCELLED_BILLABLE') return 'odwołana — płatna';
  if (status === 'CANCELLED' && outcome === 'CANCELLED_FREE') return 'odwołana — bezpłatna';
  return STATUS_LABEL[status] ?? status;
}

export const GONE_TEXT = 'Tej lekcji już nie ma.';

/** What an open lesson says once it is gone. */
export const goneText = ({ awaiting }: Pick<ScheduledLesson, 'awaiting'>) =>
  awaiting ? 'Ta prośba nie czeka już na decyzję. Sprawdź listę lekcji.' : GONE_TEXT;

export const CANCELLED_TEXT = 'Ta lekcja jest już odwołana.';

/** Stands in place of a form about a planned lesson once somebody else has cancelled, marked or deleted it. */
export function settledText(lesson: Pick<ScheduledLesson, 'awaiting' | 'status'>, isGone = false): string | null {
  if (isGone) return goneText(lesson);
  if (lesson.status === 'PLANNED') return null;
  return lesson.status === 'CANCELLED' ? CANCELLED_TEXT : 'Ta lekcja jest już oznaczona.';
}

/** Below an outcome that a form shows but can't change. */
export const MARKED_TEXT = 'Zapisane. Żeby to zmienić, otwórz lekcję w kalendarzu i wybierz „Cofnij oznaczenie”.';

/** Whom the lesson is with. */
export const studentLabel = ({ studentId }: Pick<ScheduledLesson, 'studentId'>, nameOf: NameOf) =>
  nameOf(studentId) || (studentId ? 'Uczeń' : 'Zajęcia grupowe');

/** Everybody whose name the lessons may show. */
export const peopleOn = (lessons: readonly (ScheduledLesson | null | undefined)[]) =>
  lessons.flatMap((lesson) =>
    lesson
      ? [lesson.studentId, lesson.instructorId, ...(lesson.participants ?? []).map(({ studentId }) => studentId)]
      : [],
  );

const TONE = {
  planned: 'neutral',
  awaiting: 'warn',
  proposal: 'warn',
  moved: 'warn',
  review: 'lime',
  done: 'positive',
  absent: 'danger',
  cancelled: 'danger',
} as const satisfies Record<TileState, string>;

function labelOf(state: TileState, lesson: ScheduledLesson, side: ViewerSide): string {
  const { previousStartsAt: before } = lesson;
  if (state === 'cancelled') return statusLabel(lesson);
  if (state === 'moved' && before) return `przeniesiona z ${fmtStart(before)}`;
  return tileStateLabel(state, lesson, side);
}

export function lessonStatusChip(lesson: ScheduledLesson, side: ViewerSide = 'staff', now = new Date()) {
  const state = tileState(lesson, now);
  return { state, label: labelOf(state, lesson, side), tone: TONE[state] };
}

/** The day plan's chip: a planned lesson counts down to its start. */
export function dayCardChip(lesson: ScheduledLesson, now = new Date()) {
  const { state, label, tone } = lessonStatusChip(lesson, 'staff', now);
  if (state === 'review') return null;
  if (state !== 'planned') return { label: state === 'moved' ? 'przełożona' : label, tone };

  const toStart = Date.parse(lesson.startsAt) - now.getTime();
  const toEnd = Date.parse(lesson.endsAt) - now.getTime();
  if (lesson.phase === 'IN_PROGRESS' || (toStart <= 0 && toEnd >= 0)) return { label: 'trwa', tone: 'lime' } as const;
  if (toEnd < 0) return null;
  const minutes = Math.round(toStart / 60_000);
  if (minutes < 60) return { label: `za ${minutes} min`, tone: 'lime' } as const;
  return { label: `za ${Math.round(minutes / 60)} h`, tone: 'muted' } as const;
}
