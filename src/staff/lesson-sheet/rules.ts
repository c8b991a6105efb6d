// What staff may do with a lesson, and which buttons its sheet has for that.

import { hasEnded, tileState } from '#/scheduling/lessons/state';
import type { LessonCapabilities, ScheduledLesson } from '#/scheduling/lessons/types';
import { awaitsMe } from '#/scheduling/proposals/rules';
import type { Term } from '#/scheduling/terms/types';

export type LessonView = 'main' | 'more' | 'cancel';

export const isPlanned = ({ awaiting, status }: ScheduledLesson) => !awaiting && status === 'PLANNED';
const hasStarted = ({ startsAt }: ScheduledLesson, now: Date) => Date.parse(startsAt) <= now.getTime();

/** A student's lesson that isn't over: what the teacher should know beforehand is still of use. */
export const isAhead = (lesson: ScheduledLesson, now: Date) =>
  isPlanned(lesson) && !hasEnded(lesson, now) && Boolean(lesson.studentId);

/** What the service allows. Where it says nothing, the lesson's state and time decide. */
export function capabilitiesOf(lesson: ScheduledLesson, now: Date): LessonCapabilities {
  const planned = isPlanned(lesson);
  const started = planned && hasStarted(lesson, now);
  const can = lesson.can ?? {
    mark: started && !lesson.groupId,
    recordAttendance: started && Boolean(lesson.groupId),
    move: planned,
    cancel: planned,
    revert: !lesson.awaiting && lesson.status !== 'PLANNED',
    askStudent: planned && !started && Boolean(lesson.studentId) && !lesson.pendingProposal,
    delete: false,
    join: planned,
  };
  return { ...can, move: planned && can.move, cancel: planned && can.cancel, join: planned && can.join };
}

export type MoreAction = 'done' | 'absent' | 'attendance' | 'ask' | 'planNext' | 'cancelling' | 'remove';
export type FooterAction =
  | 'accept'
  | 'reject'
  | 'back'
  | 'keep'
  | 'cancel'
  | 'more'
  | 'attendance'
  | 'done'
  | 'absent'
  | 'move'
  | 'message'
  | 'undoMark'
  | 'restore';

type Offer = { lesson: ScheduledLesson; can: LessonCapabilities; now: Date; canPlan: boolean };

const awaitsOutcome = ({ lesson, now }: Offer) => tileState(lesson, now) === 'review';

const some = <Action>(...offered: (Action | false)[]) => offered.filter((action): action is Action => Boolean(action));

/** The rarer actions, from top to bottom; those that take the lesson away stand apart. */
export function moreActions(offer: Offer): { usual: MoreAction[]; final: MoreAction[] } {
  const { lesson, can, canPlan } = offer;
  const marks = can.mark && !awaitsOutcome(offer);
  const hasStudent = Boolean(lesson.studentId);
  return {
    usual: some<MoreAction>(
      marks && 'done',
      marks && 'absent',
      can.recordAttendance && 'attendance',
      can.askStudent && hasStudent && 'ask',
      canPlan && hasStudent && 'planNext',
    ),
    final: some<MoreAction>(can.cancel && 'cancelling', can.delete && 'remove'),
  };
}

/** The footer's buttons, from left to right. */
export function footerActions(view: LessonView, offer: Offer): FooterAction[] {
  const { lesson, can } = offer;
  const { awaiting, pendingProposal } = lesson;
  // A colleague may have named another term: then the student decides.
  if (awaiting) return pendingProposal && awaitsMe(pendingProposal, 'staff') ? ['reject', 'accept'] : [];
  if (view === 'more') return ['back'];
  if (view === 'cancel') return ['keep', 'cancel'];
  if (awaitsOutcome(offer) && can.mark) return ['absent', 'done'];
  if (awaitsOutcome(offer) && can.recordAttendance) return ['more', 'attendance'];

  const { usual, final } = moreActions(offer);
  const revert = lesson.status === 'CANCELLED' ? 'restore' : 'undoMark';
  return some<FooterAction>(
    can.move && 'move',
    can.revert && !isPlanned(lesson) && revert,
    Boolean(lesson.studentId) && 'message',
    usual.length + final.length > 0 && 'more',
  );
}

/** Whether the lesson still allows what a view of the sheet is for. */
export function isViewOpen(view: LessonView, offer: Offer): boolean {
  const { usual, final } = moreActions(offer);
  return view === 'main' || (view === 'cancel' ? offer.can.cancel : usual.length + final.length > 0);
}

/** Whether the control of a write still stands in the sheet, by the write's key. */
export function isOffered(key: string | null, view: LessonView, offer: Offer, drafts: Drafts): boolean {
  const { pendingProposal: proposal } = offer.lesson;
  if (key === 'saveTopic') return hasNewTopic(drafts, offer.lesson);
  if (key === 'withdraw') return Boolean(proposal && !awaitsMe(proposal, 'staff'));
  if (key === 'accept' || key === 'reject' || key === 'counter')
    return Boolean(proposal && awaitsMe(proposal, 'staff'));
  const { usual, final } = moreActions(offer);
  return [...footerActions(view, offer), ...usual, ...final].some((action) => action === key);
}

export type CancelScope = 'one' | 'following' | 'series';

/** What was typed and chosen in the sheet, and not sent yet. */
export type Drafts = {
  /** The new topic; null while it is only read. */
  topic: string | null;
  /** Another term in place of the proposed one; the picker shows while `isCountering`. */
  term: Term | null;
  isCountering: boolean;
  cancelScope: CancelScope;
  cancelNote: string;
};

export const NO_CHOICES: Omit<Drafts, 'topic' | 'cancelNote'> = {
  term: null,
  isCountering: false,
  cancelScope: 'one',
};

export const hasNewTopic = (drafts: Drafts, { topic }: ScheduledLesson) =>
  drafts.topic !== null && drafts.topic.trim() !== (topic?.trim() ?? '');

/** Once the student has withdrawn the proposal, a term chosen for it can't be sent any more. */
export const hasNewTerm = ({ isCountering, term }: Drafts, { pendingProposal }: ScheduledLesson) =>
  Boolean(pendingProposal) && isCountering && term !== null;

/** The rest of the series goes too. */
export const stopsSeries = ({ seriesId }: ScheduledLesson, { cancelScope }: Drafts) =>
  Boolean(seriesId) && cancelScope !== 'one';
