import type { RevealPolicy } from '../sessions/types';

/** A test of a course. */
export type PracticeTest = {
  id: string;
  courseId: string;
  lessonId: string;
  sourceLessonIds: string[];
  questionCount: number;
  timeLimitMinutes: number | null;
  maxAttempts: number;
  passPercent: number;
  reveal: RevealPolicy;
  opensAt: string | null;
  closesAt: string | null;
  status: string;
  closed: boolean;
};

export type TestAttempt = {
  studentId: string;
  sessionId: string;
  attempt: number;
  scorePct: number | null;
  correct: number;
  total: number;
  passed: boolean;
  finishedAt: string | null;
  inProgress: boolean;
};

/** How one student stands in a test. */
export type MyTestState = {
  testId: string;
  attempts: number;
  maxAttempts: number;
  best: TestAttempt | null;
  canStart: boolean;
  /** Why it can't be started, as the student reads it. */
  reason: string | null;
  inProgressSessionId: string | null;
};

/** An exam of code tasks. It is taken in the code editor, never in this app. */
export type CodeExam = {
  examKey: string;
  lessonId: string;
  title: string;
  status: 'NOT_STARTED' | 'IN_PROGRESS' | 'SUBMITTED' | 'GRADED' | 'NOT_SUBMITTED';
  result?: { points: number; maxPoints: number; passed?: boolean };
  timeLimitMinutes: number;
  attemptsLeft: number;
  startable: boolean;
  /** NONE, NOT_YET or CLOSED; any other value means open. */
  window?: string | null;
  available: boolean;
  availableFrom?: string;
  availableUntil?: string;
};
