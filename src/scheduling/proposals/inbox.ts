// The decisions inbox: pending proposals as the decision screens of one side show them.
import type { InboxCount, InboxItem, ProposalSide, TermProposal, ViewerSide } from './types';

const DEFAULT_SERIES_MINUTES = 60;

const roleOf = (side: ProposalSide) => (side === 'SCHOOL' ? 'TEACHER' : 'STUDENT');

const endOf = (start: string, minutes: number) => new Date(Date.parse(start) + minutes * 60_000).toISOString();

/** A series is shown by its first lesson; one lesson by the proposed term, or the present one while none is proposed. */
function termOf(proposal: TermProposal) {
  const { rrule, dtStart, durationMinutes } = proposal;
  if (rrule && dtStart) return { startsAt: dtStart, endsAt: endOf(dtStart, durationMinutes ?? DEFAULT_SERIES_MINUTES) };
  const startsAt = proposal.startsAt ?? proposal.currentStartsAt ?? proposal.createdAt;
  return { startsAt, endsAt: proposal.endsAt ?? proposal.currentEndsAt ?? startsAt };
}

export function toInboxItem(proposal: TermProposal, side: ViewerSide): InboxItem {
  return {
    proposalId: proposal.id,
    counterpartyUserId: (side === 'staff' ? proposal.studentId : proposal.instructorId) ?? '',
    counterpartyDisplayName: '',
    instructorId: proposal.instructorId,
    canAnswer: proposal.canAnswer,
    courseId: proposal.courseId ?? null,
    ...termOf(proposal),
    pendingRole: roleOf(proposal.awaitingSide),
    lastActionAt: proposal.decidedAt ?? proposal.createdAt,
    itemType: proposal.rrule && proposal.dtStart ? 'SERIES' : 'LESSON',
    seriesId: proposal.seriesId ?? null,
    rrule: proposal.rrule ?? null,
    proposedByRole: roleOf(proposal.proposedBySide),
    counterProposalCount: proposal.counterCount,
    lessonId: proposal.lessonId ?? null,
    originStartsAt: proposal.currentStartsAt ?? null,
    originEndsAt: proposal.currentEndsAt ?? null,
    from: proposal.seriesFrom ?? null,
    openChoice: proposal.openChoice,
    expiresAt: proposal.expiresAt,
  };
}

export type Inbox = { items: InboxItem[]; awaitingMe: number };

/** The inbox after an answer: a decided proposal leaves it, a countered one now waits for the other side. */
export function withAnswer({ items, awaitingMe }: Inbox, answered: TermProposal, side: ViewerSide): Inbox {
  const before = items.find(({ proposalId }) => proposalId === answered.id);
  const after = answered.status === 'PENDING' ? toInboxItem(answered, side) : null;
  return {
    items: items.flatMap((item) => (item === before ? (after ?? []) : item)),
    awaitingMe: awaitingMe - Number(before?.canAnswer ?? false) + Number((before && after?.canAnswer) ?? false),
  };
}

export const inboxCount = (inbox: Inbox): InboxCount => ({
  pendingMyActionCount: inbox.awaitingMe,
  awaitingOtherSideCount: inbox.items.filter((item) => item.canAnswer !== true).length,
});
