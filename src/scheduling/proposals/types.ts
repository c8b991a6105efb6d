import type { Term } from '../terms/types';

/** The two sides that agree on a term, as the service names them. */
export type ProposalSide = 'SCHOOL' | 'STUDENT';

/** Who looks at the screen. */
export type ViewerSide = 'staff' | 'student';

/** An open proposal as a lesson carries it. */
export type PendingProposal = {
  id: string;
  awaitingSide: ProposalSide;
  /** The student is asked to pick the term. */
  openChoice: boolean;
  counterCount?: number | null;
  startsAt?: string | null;
  endsAt?: string | null;
  expiresAt?: string | null;
};

export type TermProposal = PendingProposal & {
  /** PENDING while open. */
  status: string;
  /** The lesson to move; none in a request for a new lesson. */
  lessonId?: string | null;
  seriesId?: string | null;
  seriesFrom?: string | null;
  studentId?: string | null;
  instructorId: string;
  courseId?: string | null;
  currentStartsAt?: string | null;
  currentEndsAt?: string | null;
  /** A weekly rule with its first start and lesson length: the proposal is about a whole series. */
  rrule?: string | null;
  dtStart?: string | null;
  durationMinutes?: number | null;
  proposedBySide: ProposalSide;
  canAnswer: boolean;
  createdAt: string;
  decidedAt?: string | null;
};

/** What a request would lead to, or has led to. */
export type ProposalOutcome = 'APPLIED' | 'LATE_APPROVAL' | 'APPROVAL';

/** What has come of a new proposal. */
export type ProposalResult = {
  status: string;
  /** The change was made at once. */
  autoApplied?: boolean;
  /** A number when the request came within the late-cancellation window. */
  lateWindowHours?: number | null;
  outcome?: ProposalOutcome;
  /** It is of an earlier press, which asked for this: its reply was lost, and nothing was sent since. */
  earlier?: Partial<Term> & { rrule?: string; newLesson?: { instructorId: string } };
};
export type CreatedProposal = TermProposal & ProposalResult;

export type TermProposalPage = { items: TermProposal[]; awaitingMe: number };

export type TermProposalPreview = {
  outcome: ProposalOutcome;
  occurrenceCount?: number | null;
  maxOccurrences?: number | null;
  clashes?: unknown[];
};

/** A pending proposal as the decision screens show it to one side. */
export type InboxItem = {
  proposalId: string;
  counterpartyUserId: string;
  counterpartyDisplayName: string;
  instructorId: string;
  canAnswer?: boolean;
  courseId: string | null;
  startsAt: string;
  endsAt: string;
  pendingRole: DecidingRole;
  lastActionAt: string;
  itemType: 'SERIES' | 'LESSON';
  seriesId: string | null;
  rrule: string | null;
  proposedByRole: DecidingRole;
  counterProposalCount?: number | null;
  lessonId: string | null;
  originStartsAt: string | null;
  originEndsAt: string | null;
  from: string | null;
  openChoice: boolean;
  expiresAt?: string | null;
};

type DecidingRole = 'TEACHER' | 'STUDENT';

export type InboxCount = { pendingMyActionCount: number; awaitingOtherSideCount: number };
