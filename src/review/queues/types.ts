import type { AiSuggestion, SubmissionStatus } from '../submission/types';

/** "mine" holds the reviewer's own students. */
export type ReviewScope = 'mine' | 'all';
export type ReportFilter = 'PENDING' | 'REVIEWED';

/** How many wait for the caller. */
export type ReviewCounts = { total: number };

export type ReviewQueueItem = {
  id: string;
  studentId: string;
  courseId: string;
  assignmentTitle: string;
  status: SubmissionStatus;
  grade?: { points: number; maxPoints: number } | null;
  submittedAt: string;
  /** Handed in after the due time. */
  late: boolean;
  aiSuggestion?: Pick<AiSuggestion, 'status'> | null;
};

export type QueuePage<Item> = { items: Item[]; nextCursor?: string | null };
export type BulkReviewResult = { reviewed: number; failed: unknown[] };
