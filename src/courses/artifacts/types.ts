import type { AiContentLabel } from '#/ui/marks/ai-label';

/** What a request for artifacts may narrow down. */
export type ArtifactFilter = {
  /** The class it is about. */
  sessionId?: string;
  studentId?: string;
  type?: ArtifactType;
  audience?: 'TEACHER' | 'STUDENT';
  status?: AiArtifact['status'];
  reviewStatus?: ReviewStatus;
};

export type ArtifactType =
  | 'TEACHER_SUMMARY'
  | 'PRE_LESSON_BRIEF'
  | 'DAILY_BRIEF'
  | 'STUDENT_SUMMARY'
  | 'STUDENT_DIGEST'
  | 'STUDENT_OUTLINE';

export type ReviewStatus = 'PENDING_REVIEW' | 'REJECTED' | 'AI_DRAFT' | 'EDITED_APPROVED' | 'APPROVED' | 'PUBLISHED';

/** A text that the service wrote with AI about a class or a student. */
export type AiArtifact = {
  id: string;
  type: ArtifactType;
  audience: 'TEACHER' | 'STUDENT';
  /** The class it is about, or "". */
  sourceId: string;
  studentId: string | null;
  title: string;
  /** Markdown. */
  content: string;
  status: 'PUBLISHED' | 'DRAFTED';
  reviewStatus: ReviewStatus;
  reviewNote: string | null;
  createdAt: string;
  publishedAt: string | null;
  /** What it was made from: a digest's summary. */
  parentId: string | null;
  aiLabel: AiContentLabel;
  generatedAt: string;
};

/** What a member of staff should know of a day. `date` is "2025-03-05", `content` markdown. */
export type DailyBrief = {
  id: string;
  date: string;
  title: string;
  content: string;
  aiLabel: AiContentLabel;
  generatedAt: string;
};
