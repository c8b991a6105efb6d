// A session is a run of questions: a quiz, a review, a test, or the questions of an interactive lesson. The school
// makes the questions, grades the responses and decides what follows; these are its records.

import type { FragmentBody } from '#/content/screens/types';

export type SessionKind = 'LESSON' | 'REVIEW' | 'MISTAKES' | 'PREVIEW' | 'TEST' | 'INTERACTIVE' | 'REPETITION';

export type StartRequest = {
  courseId: string;
  kind: SessionKind;
  lessonId?: string;
  testId?: string;
  assignmentId?: string;
};

/** What students start by themselves, from a screen of their own. */
export type PracticeStart = StartRequest & { kind: 'LESSON' | 'REVIEW' | 'MISTAKES' | 'TEST' };

export type QuestionType =
  | 'SINGLE'
  | 'MULTI'
  | 'TRUE_FALSE'
  | 'TEXT'
  | 'NUMBER'
  | 'GAPS'
  | 'ORDER'
  | 'MATCH'
  | 'FLASHCARD';

/** What the student gives to a question, whose type says which field counts; one in the making may hold none. */
export type QuestionResponse = {
  /** SINGLE */
  optionId?: string;
  /** MULTI */
  optionIds?: string[];
  /** TRUE_FALSE */
  value?: boolean;
  /** TEXT, NUMBER */
  text?: string;
  /** GAPS: one text for each gap */
  values?: string[];
  /** ORDER: the pieces in the chosen order */
  items?: string[];
  /** MATCH: from the left text to the right one */
  pairs?: Record<string, string>;
  /** FLASHCARD */
  known?: boolean;
};

/** RECORDED: stored, without a verdict to show. */
export type AnswerVerdict = 'CORRECT' | 'NEAR' | 'WRONG' | 'KNOWN' | 'UNKNOWN' | 'RECORDED';

export type CorrectAnswer = {
  optionIds?: string[];
  /** A boolean for TRUE_FALSE, a number for NUMBER. */
  value?: boolean | number;
  tolerance?: number;
  unit?: string;
  /** For TEXT the accepted texts; for GAPS the accepted values of each gap. */
  accepted?: (string | string[])[];
  values?: string[];
  caseSensitive?: boolean;
  items?: string[];
  pairs?: Record<string, string>;
};

/** What is shown of a question, by its type. */
export type ItemView = {
  options?: { id: string; text: string }[];
  front?: string;
  back?: string;
  /** The text with gaps, each written as its number in double square brackets. */
  text?: string;
  gapCount?: number;
  bank?: string[];
  /** The text with gaps is source code. */
  code?: boolean;
  left?: string[];
  right?: string[];
  items?: string[];
  /** "TOKENS": pieces of one line; otherwise whole lines. */
  mode?: string;
  unit?: string;
};

export type ResponseVerdict = { result: AnswerVerdict; correct?: CorrectAnswer; explanation: string; points?: number };

export type ItemRole = 'IN_LESSON' | 'SIMILAR' | 'CHECK';

export type SessionItem = {
  /** Responses and hints name the question by this. */
  position: number;
  questionId: string;
  lessonId?: string;
  /** The service may know more types than this app. */
  type: QuestionType;
  prompt: string;
  code?: string;
  view: ItemView;
  answer?: ResponseVerdict;
  /** The position of the earlier question that this one asks again. */
  requeueOf?: number;
  fromStudentLesson?: boolean;
  aiLabel?: string | null;
  fragmentId?: string;
  role?: ItemRole;
  hintAvailable?: boolean;
};

export type FragmentStatus = 'PENDING' | 'SCREENS_DONE' | 'PASSED';

export type FragmentProgress = {
  fragmentId: string;
  status: FragmentStatus;
  /** The text that the session's questions were made for. */
  expectedBodyHash?: string;
  /** How likely the student still remembers it, from 0 to 1. */
  retrievability?: number;
};

export type PracticeSession = {
  id: string;
  kind: SessionKind;
  /** "FINISHED" once the school has closed it. */
  status: string;
  courseId: string;
  lessonId?: string;
  assignmentId?: string;
  /** Points, streak and daily goal apply. */
  gamification: boolean;
  /** The end of a timed test, by the school's clock. */
  deadlineAt?: string;
  items: SessionItem[];
  interactive?: { fragments: FragmentProgress[] };
  /** The school's clock minus the device's, measured when the session is started or read. */
  clockOffsetMs?: number;
};

export type ItemResponse = { position: number; response: QuestionResponse; timeMs: number };

export type AnswerResult = ResponseVerdict & {
  position: number;
  /** The same question once more, at the end of the session. */
  appended?: SessionItem;
  /** A passage of the lesson that backs the verdict. */
  supportQuote?: string;
  optionRationales?: Record<string, string>;
  /** Where an interactive lesson sends the student to read again. */
  returnTo?: { fragmentId: string; anchorId?: string };
  next?: { position: number };
};

export type RevealPolicy = 'IMMEDIATE' | 'AFTER_CLOSE' | 'AFTER_PASS' | 'NEVER';

export type QuizSummary = { scorePct: number; passed: boolean; passPercent: number; lessonCompleted: boolean };

export type SessionSummary = {
  sessionId: string;
  kind: SessionKind;
  total: number;
  correct: number;
  points: number;
  perfect: boolean;
  streak: { days: number; extendedToday: boolean };
  dailyGoal: { goal: number; done: number };
  mastery: { lessonId: string; before: number; after: number }[];
  mistakes: { questionId: string; prompt: string }[];
  test: { scorePct: number; passed: boolean; reveal: RevealPolicy } | null;
  quiz: QuizSummary | null;
  interactive: {
    fragments: { fragmentId: string; retrievability: number }[];
    weakestDueAt: string | null;
  } | null;
};

/** One part of an interactive lesson. */
export type LessonFragment = { id: string; title: string; body: FragmentBody; bodyHash: string };
export type InteractiveContent = { fragments: LessonFragment[] };
