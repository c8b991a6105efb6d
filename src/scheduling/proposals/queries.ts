import { useQuery, type QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { useAuth } from '#/session/auth';
import { findLesson, findLessonAt } from '../lessons/find';
import { startsThen } from '../terms/rules';
import type { Term } from '../terms/types';
import { useScheduleMutation } from '../writing/write';
import {
  acceptTermProposal,
  counterTermProposal,
  createTermProposal,
  listTermProposalsPage,
  rejectTermProposal,
  withdrawTermProposal,
  type ProposalFields,
} from './api';
import type { TermProposal, ViewerSide, InboxCount, InboxItem, ProposalResult, ProposalSide } from './types';

const DEFAULT_SERIES_MINUTES = 60;

const roleOf = (side: ProposalSide) => (side === 'SCHOOL' ? 'TEACHER' : 'STUDENT');

const endOf = (start: string, minutes: number) => new Date(Date.parse(start) + minutes * 60_000).toISOString();

/**
 * A series is shown by its first lesson; one lesson by the proposed term, or the present one while none is proposed.
 */
function termOf(proposal: TermProposal) {
  const { rrule, dtStart, durationMinutes } = proposal;
  if (rrule && dtStart) return { startsAt: dtStart, endsAt: endOf(dtStart, durationMinutes ?? DEFAULT_SERIES_MINUTES) };
  const startsAt = proposal.startsAt ?? proposal.currentStartsAt ?? proposal.createdAt;
  return { startsAt, endsAt: proposal.endsAt ?? proposal.currentEndsAt ?? startsAt };
}

function toInboxItem(proposal: TermProposal, side: ViewerSide): InboxItem {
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

type Inbox = { items: InboxItem[]; awaitingMe: number };

/** The inbox after a decision: a settled proposal leaves it, a countered one now waits for the other side. */
function withDecided({ items, awaitingMe }: Inbox, decided: TermProposal, side: ViewerSide): Inbox {
  const before = items.find(({ proposalId }) => proposalId === decided.id);
  const after = decided.status === 'PENDING' ? toInboxItem(decided, side) : null;
  return {
    items: items.flatMap((item) => (item === before ? (after ?? []) : item)),
    awaitingMe: awaitingMe - Number(before?.canAnswer ?? false) + Number((before && after?.canAnswer) ?? false),
  };
}

const inboxCount = (inbox: Inbox): InboxCount => ({
  pendingMyActionCount: inbox.awaitingMe,
  awaitingOtherSideCount: inbox.items.filter((item) => item.canAnswer !== true).length,
});

const INBOXES = [ROOT.inbox, 'list'];

export const useViewerSide = (): ViewerSide => (useAuth().user?.isStaff ? 'staff' : 'student');

export async function listInbox(side: ViewerSide): Promise<Inbox> {
  const { items, awaitingMe } = await listTermProposalsPage({ status: 'PENDING' });
  return { items: items.map((proposal) => toInboxItem(proposal, side)), awaitingMe };
}

/** One entry and one poll for the list and its counts. */
function useInboxOf<T>(select: (inbox: Inbox) => T, enabled: boolean) {
  const side = useViewerSide();
  return useQuery({
    queryKey: [...INBOXES, side],
    queryFn: () => listInbox(side),
    refetchInterval: 30_000,
    enabled,
    select,
  });
}

export const useInbox = (enabled = true) => useInboxOf(itemsOf, enabled);
export const useInboxCount = (enabled = true) => useInboxOf(inboxCount, enabled);

const itemsOf = ({ items }: Inbox) => items;

type ProposalDecision = { id: string };

function putDecided(client: QueryClient, decided: TermProposal) {
  for (const [key, inbox] of client.getQueriesData<Inbox>({ queryKey: INBOXES }))
    if (inbox) client.setQueryData(key, withDecided(inbox, decided, key[2] as ViewerSide));
}

async function findProposal(status: string, isSo: (proposal: TermProposal) => boolean) {
  const { items } = await listTermProposalsPage({ status });
  return items.find((one) => one.status === status && isSo(one)) ?? null;
}

/** One that now waits for the other side. */
const findOpen = (isSo: (proposal: TermProposal) => boolean) =>
  findProposal('PENDING', (one) => !one.canAnswer && isSo(one));

/** What has come of a request whose reply was lost. It may have become a lesson at once. */
async function findCreated({ lessonId, newLesson, startsAt, endsAt }: ProposalFields): Promise<ProposalResult | null> {
  if (!startsAt || !endsAt) return null;
  const open = await findOpen(
    (one) =>
      startsThen({ startsAt: one.startsAt ?? one.dtStart }, startsAt) &&
      (newLesson ? !one.lessonId && one.courseId === newLesson.courseId : one.lessonId === lessonId),
  );
  if (open) return open;
  const lesson = newLesson
    ? await findLessonAt({ startsAt, endsAt }, newLesson)
    : await findLesson(lessonId ?? '', (one) => startsThen(one, startsAt));
  return lesson && { status: 'ACCEPTED', autoApplied: true, outcome: 'APPLIED' };
}

export const useTermProposalActions = () => ({
  create: useScheduleMutation<ProposalFields, ProposalResult>(createTermProposal, undefined, {
    find: (_, fields) => findCreated(fields),
  }),
  /** Asks the student of a lesson to choose another term. */
  ask: useScheduleMutation(
    (lessonId: string, key) => createTermProposal({ lessonId, openChoice: true }, key),
    undefined,
    { find: (_, id) => findOpen(({ lessonId, openChoice }) => lessonId === id && openChoice) },
  ),
  counter: useScheduleMutation(
    ({ id, startsAt, endsAt }: ProposalDecision & Term, key) => counterTermProposal(id, { startsAt, endsAt }, key),
    putDecided,
    { find: (_, { id, startsAt }) => findOpen((one) => one.id === id && startsThen(one, startsAt)) },
  ),
  accept: useScheduleMutation(
    ({ id, force }: ProposalDecision & { force?: boolean }, key) => acceptTermProposal(id, force, key),
    putDecided,
    { find: (_, { id }) => findProposal('ACCEPTED', (one) => one.id === id) },
  ),
  reject: useScheduleMutation(
    ({ id, reason }: ProposalDecision & { reason?: string }, key) => rejectTermProposal(id, reason, key),
    putDecided,
    { find: (_, { id }) => findProposal('REJECTED', (one) => one.id === id) },
  ),
  withdraw: useScheduleMutation(({ id }: ProposalDecision, key) => withdrawTermProposal(id, key), putDecided, {
    find: (_, { id }) => findProposal('WITHDRAWN', (one) => one.id === id),
  }),
});
