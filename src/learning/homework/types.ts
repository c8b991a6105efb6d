import type { SubmittedFile } from '#/files/student/api';

export type SubmissionForm = 'TEXT' | 'LINK' | 'FILE' | 'PRACTICE' | 'REPORT';

export type CodeTaskStatus = 'TODO' | 'IN_PROGRESS' | 'NEEDS_FIX' | 'IN_REVIEW' | 'PASSED' | 'FAILED' | 'EXCUSED';

/** One task of a course's homework. */
export type Assignment = {
  id: string;
  courseId: string;
  /** Null for a task of the course as a whole. */
  lessonId: string | null;
  studentId: string | null;
  title: string;
  /** Markdown. */
  instructions: string | null;
  dueAt: string | null;
  allowLateSubmission: boolean;
  submissionForm: SubmissionForm;
  points: number;
  practiceLessonIds: string[];
  status: 'DRAFT' | 'PUBLISHED' | 'CLOSED';
  createdAt: string;
  source?: string;
  aiLabel: string | null;
  /** Set for a task that is solved in the code editor, not in this app. */
  codeTask: { status?: CodeTaskStatus } | null;
};

export type SubmissionAttachment = SubmittedFile & {
  previewable: boolean;
  /** Added by the teacher, with the grade or the return. */
  feedback: boolean;
};

/** One hand-in. */
export type Submission = {
  id: string;
  assignmentId: string;
  courseId: string;
  studentId: string;
  attempt: number;
  /** Missing when only files were handed in. */
  content?: string | null;
  attachments: SubmissionAttachment[];
  submittedAt: string;
  status: 'SUBMITTED' | 'RETURNED' | 'GRADED';
  /** A teacher still has to look at it. */
  reviewRequired?: boolean;
  grade: { points: number; feedback: string | null; gradedBy: string | null; gradedAt: string } | null;
  returnedFeedback: string | null;
  returnedAt: string | null;
};

export type HomeworkSummary = {
  open: number;
  /** A null id stands for the tasks of the course as a whole. */
  lessons: { lessonId: string | null; open: number; total: number }[];
};

/** How the student stands in a code task. */
export type MyCodeTask = {
  status: CodeTaskStatus;
  attempts: number;
  lastSubmission?: { score: number; points: number; tests: { passed: number; total: number } };
};

export type HomeworkState = 'returned' | 'overdue' | 'todo' | 'submitted' | 'graded' | 'closed';

/** A task together with the student's latest hand-in. */
export type HomeworkItem = { assignment: Assignment; submission: Submission | null; state: HomeworkState };
