import type { PendingProposal } from '../proposals/types';

export type LessonStatus = 'PLANNED' | 'COMPLETED' | 'NO_SHOW' | 'CANCELLED';

/** The service tells three kinds of planned lessons apart. */
export type LessonLifecycle = 'SCHEDULED' | 'STARTED' | 'PROPOSED' | 'COMPLETED' | 'NO_SHOW' | 'CANCELLED';

export type LessonPhaseCode =
  | 'PLANNED'
  | 'IN_PROGRESS'
  | 'TO_MARK'
  | 'DONE'
  | 'ABSENT'
  | 'CANCELLED'
  | 'AWAITING_STUDENT'
  | 'AWAITING_SCHOOL';

/** What the signed-in person may do with the lesson. */
export type LessonCapabilities = Record<
  'mark' | 'recordAttendance' | 'move' | 'cancel' | 'revert' | 'askStudent' | 'delete' | 'join',
  boolean
>;

export type Participant = { studentId: string };
export type AttendanceEntry = { studentId: string; present?: boolean };
export type HeldTopic = {
  curriculumLessonId?: string | null;
  title: string;
  outcome: 'COMPLETED' | 'SKIPPED' | 'CONTINUED';
};

/** A lesson as the app holds it. What the service leaves out stays out; an absent field means the same as null. */
export type ScheduledLesson = {
  id: string;
  /** Grows with every change: of two copies the higher one is the fresher. */
  version: number;
  status: LessonStatus;
  lifecycle: LessonLifecycle;
  /** A student's request that the school has not confirmed: not a lesson yet. */
  awaiting?: boolean;
  startsAt: string;
  endsAt: string;
  phase?: LessonPhaseCode | null;
  /** When `phase` changes next. */
  phaseUntil?: string | null;
  moved?: boolean;
  previousStartsAt?: string | null;
  pendingProposal?: PendingProposal | null;
  outcome?: 'CANCELLED_BILLABLE' | 'CANCELLED_FREE' | null;
  cancelNote?: string | null;
  seriesId?: string | null;
  studentId?: string | null;
  groupId?: string | null;
  participants?: Participant[];
  attendance?: AttendanceEntry[];
  instructorId: string;
  courseId?: string | null;
  curriculumLessonId?: string | null;
  topic?: string | null;
  topicDescription?: string | null;
  topicPinned?: boolean;
  heldTopics?: HeldTopic[];
  can?: LessonCapabilities;
  actualStartedAt?: string | null;
  actualEndedAt?: string | null;
};

/** A lesson as the service sends it. */
export type SentLesson = Omit<ScheduledLesson, 'status' | 'lifecycle'> & { status: LessonLifecycle };

export type LessonQuery = {
  from?: string;
  to?: string;
  studentId?: string;
  instructorId?: string;
  groupId?: string;
  courseId?: string;
  status?: LessonStatus[];
  /** Parts to embed, such as "attendance". */
  include?: string[];
};

export type LessonHistoryEvent = {
  id: string;
  type: 'CREATED' | 'MOVED' | 'PROPOSAL_ACCEPTED' | 'CANCELLED' | 'MARKED' | 'REINSTATED' | 'MARK_REVERTED';
  reason?: string | null;
  byRole?: 'STUDENT' | 'TEACHER' | 'TENANT_ADMIN' | 'TENANT_OWNER' | 'SYSTEM' | null;
  byUserId?: string | null;
  fromStartsAt?: string | null;
  toStartsAt?: string | null;
  fromStatus?: string | null;
  toStatus?: string | null;
  at: string;
};
