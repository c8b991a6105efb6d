import { DAY_SHORT, daysBetween, fmtClock, fmtDayMonth } from '#/ui/dates';
import type { PendingProposal, ViewerSide } from './types';

/** A proposal takes at most this many counter-proposals. */
export const COUNTER_LIMIT = 5;

export const awaitsMe = ({ awaitingSide }: Pick<PendingProposal, 'awaitingSide'>, side: ViewerSide) =>
  awaitingSide === (side === 'staff' ? 'SCHOOL' : 'STUDENT');

/** The student is asked to pick a term and nobody has named one yet. */
export const isUnansweredChoice = ({ openChoice, counterCount, startsAt }: PendingProposal) =>
  openChoice && (counterCount ?? (startsAt ? 1 : 0)) === 0;

export const hasConcreteTerm = (proposal: PendingProposal) =>
  !isUnansweredChoice(proposal) && Boolean(proposal.startsAt && proposal.endsAt);

export const canCounter = ({ counterCount }: Pick<PendingProposal, 'counterCount'>) =>
  (counterCount ?? 0) < COUNTER_LIMIT;

/** Whom the proposal on a student's lesson waits for; "open" asks the student to pick a term. */
export function studentProposalState({ pendingProposal }: { pendingProposal?: PendingProposal | null }) {
  if (!pendingProposal) return 'none';
  if (pendingProposal.awaitingSide === 'SCHOOL') return 'teacher';
  return isUnansweredChoice(pendingProposal) ? 'open' : 'student';
}

export function proposalChip(proposal: PendingProposal, side: ViewerSide): string {
  const mine = awaitsMe(proposal, side);
  const choice = isUnansweredChoice(proposal);
  if (side === 'staff') {
    if (mine) return 'czeka na Ciebie';
    return choice ? 'uczeń wybiera termin' : 'czeka na ucznia';
  }
  if (!mine) return 'zmiana terminu czeka na nauczyciela';
  return choice ? 'wybierz nowy termin' : 'nauczyciel proponuje inny termin';
}

export function expiresLabel(expiresAt: string | null | undefined, now: Date): string | null {
  const at = new Date(expiresAt ?? Number.NaN);
  if (Number.isNaN(at.getTime())) return null;
  if (at <= now) return 'wygasła';
  const days = daysBetween(now, at);
  const day = days === 0 ? 'dziś' : days === 1 ? 'jutro' : `${DAY_SHORT[at.getDay()]} ${fmtDayMonth(at)}`;
  return `wygasa ${day} o ${fmtClock(at)}`;
}
