import type { SubmissionAttachment } from '#/learning/homework/types';
import type { SubmissionStatus } from '../queues/types';
import type { AiSuggestion } from './suggestion/types';

/** One hand-in, as its reviewer sees it. */
export type SubmissionDetail = {
  id: string;
  studentId: string;
  courseId: string;
  assignmentTitle: string;
  /** The most that the task gives. */
  assignmentPoints: number;
  status: SubmissionStatus;
  attempt: number;
  submittedAt: string;
  late: boolean;
  /** Markdown. */
  instructions?: string | null;
  content?: string | null;
  attachments: SubmissionAttachment[];
  previousAttemptId?: string | null;
  grade?: { points: number; maxPoints: number; comment?: string | null } | null;
  returned?: { comment: string } | null;
  aiSuggestion?: AiSuggestion | null;
};

/** What the teacher has entered: the points as they were typed. */
export type GradeDraft = { points: string; comment: string };
