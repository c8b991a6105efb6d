import { useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { hasFailed, isWaiting } from '#/api/read';
import { useSender } from '#/api/send-once';
import { useAuth } from '#/session/auth';
import { findLessonAt } from '../lessons/find';
import type { ScheduledLesson } from '../lessons/types';
import { isSameTime } from '../terms/rules';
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

/**
 * Whether the open proposal of a lesson is about a whole series. The lesson speaks of one term only; the inbox tells, and
 * is read again if it is older than the proposal. What was learnt stays as long as the lesson is open, though a decided
 * proposal leaves the inbox.
 */
export function useAskedSeries({ awaiting, seriesId, pendingProposal }: ScheduledLesson, isOpen: boolean) {
  const client = useQueryClient();
  const side = useViewerSide();
  const id = awaiting || seriesId ? pendingProposal?.id : undefined;
  const itemOf = (inbox?: Inbox) => inbox?.items.find(({ proposalId }) => proposalId === id);
  const read = useQuery({
    queryKey: ['asked-series', side, id],
    queryFn: async () => itemOf(await listInbox(side)) ?? null,
    initialData: () => itemOf(client.getQueryData([...INBOXES, side])),
    enabled: isOpen && id !== undefined,
    staleTime: Infinity,
    gcTime: 0,
  });
  return {
    series: read.data?.itemType === 'SERIES' ? read.data : null,
    isWaiting: isWaiting(read),
    hasFailed: hasFailed(read),
    /** Nobody answers before they know what they are asked for. */
    isKnown: id === undefined || read.data !== undefined,
    refetch: read.refetch,
  };
}

export type AskedSeries = ReturnType<typeof useAskedSeries>;

type ProposalDecision = { id: string };

function putDecided(client: QueryClient, decided: TermProposal) {
  for (const [key, inbox] of client.getQueriesData<Inbox>({ queryKey: INBOXES }))
    if (inbox) client.setQueryData(key, withDecided(inbox, decided, key[2] as ViewerSide));
}

/** What has come of a request for a new lesson before this one. It may have become a lesson at once. */
async function findRequested(
  before: ProposalFields,
  now: ProposalFields,
  sentAt: number,
): Promise<ProposalResult | null> {
  const { newLesson, startsAt, endsAt, rrule } = before;
  // The service takes only one request about a lesson that is there; another course is another wish.
  if (!newLesson || !startsAt || !endsAt || newLesson.courseId !== now.newLesson?.courseId) return null;
  const { items } = await listTermProposalsPage({ status: 'PENDING' });
  const isOpen = items.some(
    (one) =>
      !one.lessonId &&
      !one.canAnswer &&
      Date.parse(one.createdAt) >= sentAt &&
      one.courseId === newLesson.courseId &&
      one.instructorId === newLesson.instructorId &&
      Boolean(one.rrule) === Boolean(rrule) &&
      isSameTime(termOf(one), { startsAt, endsAt }),
  );
  if (isOpen) return { status: 'PENDING', earlier: before };
  const lesson = await findLessonAt({ startsAt, endsAt }, newLesson, sentAt);
  if (!lesson || Boolean(lesson.seriesId) !== Boolean(rrule)) return null;
  return { status: 'ACCEPTED', autoApplied: true, outcome: 'APPLIED', earlier: before };
}

export const useTermProposalActions = () => ({
  create: useScheduleMutation<ProposalFields, ProposalResult>(createTermProposal, undefined, {
    sender: useSender(findRequested),
  }),
  /** Asks the student of a lesson to choose another term. */
  ask: useScheduleMutation((lessonId: string, key) => createTermProposal({ lessonId, openChoice: true }, key)),
  counter: useScheduleMutation(
    ({ id, startsAt, endsAt }: ProposalDecision & Term, key) => counterTermProposal(id, { startsAt, endsAt }, key),
    putDecided,
  ),
  accept: useScheduleMutation(
    ({ id, force }: ProposalDecision & { force?: boolean }, key) => acceptTermProposal(id, force, key),
    putDecided,
  ),
  reject: useScheduleMutation(
    ({ id, reason }: ProposalDecision & { reason?: string }, key) => rejectTermProposal(id, reason, key),
    putDecided,
  ),
  withdraw: useScheduleMutation(({ id }: ProposalDecision, key) => withdrawTermProposal(id, key), putDecided),
});
