import type { SubmissionAttachment } from '#/learning/homework/types';

export type SubmissionStatus = 'SUBMITTED' | 'GRADED' | 'RETURNED';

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

/** What AI says of a hand-in, before a teacher does. */
export type AiSuggestion = {
  status: 'PENDING' | 'READY' | 'FAILED' | 'SKIPPED';
  /** "NO_CREDITS" when the school could not pay for it. */
  reason?: string | null;
  aiLabel?: string | null;
  points?: number | null;
  maxPoints: number;
  checks: { met: boolean; criterion: string; note?: string | null }[];
  comment?: string | null;
  /** The place in the hand-in that it is about. */
  pointer?: { text: string; page?: number | null } | null;
};

/** What a suggestion would cost. One that isn't priced is free. */
export type AiEstimate = {
  priced: boolean;
  credits: number;
  breakdown: { textUnits: number; images: number; pdfPages: number; otherFiles: number };
};
