// What a student can do with a lesson, in the order in which it is offered, and the words for it.

import { isJoinWindow } from '#/live/rules';
import type { ScheduledLesson } from '#/scheduling/lessons/types';
import type { studentProposalState } from '#/scheduling/proposals/rules';
import type { GlyphName } from '#/ui';
import { isActiveLesson, lessonPhase } from './phase';

export type ProposalState = ReturnType<typeof studentProposalState>;

const KINDS = [
  'enter',
  'pickNewTime',
  'viewProposal',
  'reschedule',
  'withdrawProposal',
  'message',
  'details',
  'cancel',
] as const;
export type ActionKind = (typeof KINDS)[number];

type StudentLessonAction = { kind: ActionKind; primary: boolean; destructive: boolean };

/** The one that the student most likely wants now. */
const PRIMARY: readonly ActionKind[] = ['enter', 'pickNewTime', 'viewProposal'];

const PROPOSAL_ACTION = {
  open: 'pickNewTime',
  student: 'viewProposal',
  teacher: 'withdrawProposal',
  none: 'reschedule',
} as const satisfies Record<ProposalState, ActionKind>;

type Lesson = Pick<
  ScheduledLesson,
  'id' | 'status' | 'startsAt' | 'endsAt' | 'instructorId' | 'awaiting' | 'groupId' | 'can'
>;

export function lessonActions(lesson: Lesson, now: Date, proposal: ProposalState): StudentLessonAction[] {
  const { status, awaiting, startsAt, instructorId, id, groupId, can } = lesson;
  const isAhead = isActiveLesson(status) && now.getTime() < Date.parse(startsAt);
  const offered: Record<ActionKind, boolean> = {
    enter: !awaiting && isJoinWindow(lesson, false, now.getTime()),
    pickNewTime: false,
    viewProposal: false,
    reschedule: false,
    withdrawProposal: false,
    message: Boolean(instructorId),
    details: Boolean(id) && !awaiting,
    cancel: isAhead && !awaiting && can?.cancel !== false,
  };
  // What was only asked for can be decided or withdrawn, but not moved; nor does one student move a whole group.
  if (isAhead && !((awaiting || groupId) && proposal === 'none')) offered[PROPOSAL_ACTION[proposal]] = true;
  const kinds = KINDS.filter((kind) => offered[kind]);
  const primary = kinds.find((kind) => PRIMARY.includes(kind));
  return kinds.map((kind) => ({ kind, primary: kind === primary, destructive: kind === 'cancel' }));
}

/** The button on the next lesson's card. */
export function heroAction(lesson: Lesson, now: Date, proposal: ProposalState): 'enter' | 'pickNewTime' | null {
  if (!isActiveLesson(lesson.status)) return null;
  const phase = lessonPhase(lesson, now);
  if (phase === 'live' || phase === 'soon') return 'enter';
  return phase !== 'ended' && proposal === 'open' ? 'pickNewTime' : null;
}

type ActionCopy = { title: string; subtitle?: string; icon: GlyphName };

const COPY: Record<ActionKind, ActionCopy> = {
  enter: { title: 'Wejdź do lekcji', icon: 'video' },
  pickNewTime: { title: 'Wybierz nowy termin', subtitle: 'Nauczyciel prosi o zmianę terminu', icon: 'swap' },
  viewProposal: { title: 'Zobacz propozycję', subtitle: 'Nauczyciel proponuje inny termin', icon: 'inbox' },
  reschedule: { title: 'Przełóż lekcję', subtitle: 'Wybierz nowy termin', icon: 'swap' },
  withdrawProposal: {
    title: 'Wycofaj prośbę o zmianę terminu',
    subtitle: 'Czeka na decyzję nauczyciela',
    icon: 'x',
  },
  message: { title: 'Napisz do nauczyciela', icon: 'message' },
  details: { title: 'Szczegóły lekcji', icon: 'book' },
  cancel: { title: 'Odwołaj lekcję', icon: 'trash' },
};

export function lessonActionCopy(kind: ActionKind, teacher?: string, isRequest = false): ActionCopy {
  const copy = COPY[kind];
  if (kind === 'message') return { ...copy, subtitle: teacher };
  return kind === 'withdrawProposal' && isRequest ? { ...copy, title: 'Wycofaj prośbę o lekcję' } : copy;
}
