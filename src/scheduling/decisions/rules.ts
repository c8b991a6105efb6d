// One pending proposal and one viewer: whose turn it is, what they may do, and what it is called.

import { canCounter } from '../proposals/rules';
import type { InboxItem, ViewerSide } from '../proposals/types';
import { termProblem } from '../terms/rules';
import type { Term } from '../terms/types';

export type RowAction = 'withdraw' | 'reject' | 'pick' | 'counter' | 'accept';

export const isSeries = ({ itemType }: InboxItem) => itemType === 'SERIES';

export const isMyDecision = ({ canAnswer, pendingRole }: InboxItem, side: ViewerSide) =>
  canAnswer ?? pendingRole === (side === 'staff' ? 'TEACHER' : 'STUDENT');

export const newestFirst = (items: readonly InboxItem[]) =>
  [...items].sort((a, b) => (a.lastActionAt < b.lastActionAt ? 1 : a.lastActionAt > b.lastActionAt ? -1 : 0));

/** It moves one existing lesson. */
export const isReschedule = (item: InboxItem) => !isSeries(item) && Boolean(item.originStartsAt);

/** Unlike a lesson's own proposal, an item without a counter has not been answered, whatever term it shows. */
export const isUnansweredChoice = ({ openChoice, counterProposalCount }: InboxItem) =>
  openChoice && !counterProposalCount;

const decisionTarget = ({ proposalId }: InboxItem) =>
  proposalId ? { kind: 'proposal' as const, id: proposalId } : null;

export function rowActions(item: InboxItem, side: ViewerSide): RowAction[] {
  if (!decisionTarget(item)) return [];
  if (!isMyDecision(item, side)) return ['withdraw'];
  if (isSeries(item)) return ['reject', 'accept'];
  if (isUnansweredChoice(item)) return ['reject', 'pick'];
  return canCounter({ counterCount: item.counterProposalCount })
    ? ['reject', 'counter', 'accept']
    : ['reject', 'accept'];
}

const CHOICE_TITLE = { staff: 'Prośba o wybór terminu', student: 'Nauczyciel prosi o wybór terminu' };

const TITLES = {
  staff: {
    mine: {
      series: 'Prośba o zmianę cyklu',
      countered: 'Uczeń proponuje inny termin',
      reschedule: 'Prośba o zmianę terminu',
      lesson: 'Prośba o lekcję',
    },
    theirs: {
      series: 'Propozycja zmiany cyklu',
      countered: 'Twoja propozycja innego terminu',
      reschedule: 'Propozycja nowego terminu',
      lesson: 'Propozycja lekcji',
    },
  },
  student: {
    mine: {
      series: 'Propozycja zmiany cyklu',
      countered: 'Nauczyciel proponuje inny termin',
      reschedule: 'Propozycja nowego terminu',
      lesson: 'Propozycja lekcji',
    },
    theirs: {
      series: 'Twoja prośba o zmianę cyklu',
      countered: 'Twoja propozycja innego terminu',
      reschedule: 'Twoja prośba o zmianę terminu',
      lesson: 'Twoja prośba o lekcję',
    },
  },
};

export function inboxItemTitle(item: InboxItem, side: ViewerSide): string {
  const mine = isMyDecision(item, side);
  const titles = TITLES[side][mine ? 'mine' : 'theirs'];
  if (isSeries(item)) return titles.series;
  if (isUnansweredChoice(item)) return CHOICE_TITLE[side];
  // The side that does not decide now is the one whose counter-proposal waits.
  const waiting = (side === 'staff') === mine ? 'STUDENT' : 'TEACHER';
  if (item.counterProposalCount && item.proposedByRole === waiting) return titles.countered;
  return isReschedule(item) ? titles.reschedule : titles.lesson;
}

export const currentTermLabel = (item: InboxItem, format: (at: string) => string) =>
  isReschedule(item) && !isUnansweredChoice(item) && item.originStartsAt
    ? `Obecny termin: ${format(item.originStartsAt)}`
    : null;

export const PROPOSED_TERM_TEXT = 'To ten sam termin, który jest w propozycji. Wybierz inny albo go przyjmij.';

/** Why a chosen term can't be sent, or null. */
export const counterProblem = (item: InboxItem, chosen: Term | null, now: Date) =>
  termProblem(chosen, item.startsAt, now, isUnansweredChoice(item) ? undefined : PROPOSED_TERM_TEXT);
