export type ReportElement = 'CHIPS' | 'NOTE' | 'ATTACHMENT';
export type Difficulty = 'EASY' | 'OK' | 'HARD';

/** What the student has chosen about the day; what is missing was left open. */
export type ReportChips = {
  planDone?: boolean;
  /** 60 stands for an hour and more. */
  minutes?: number;
  difficulty?: Difficulty;
  stuck?: boolean;
};

/** What a student writes. A field more is checked, sent and held like the others. */
export type ReportTexts = { note: string; question: string };

/** How a course wants its reports. */
export type ReportSettings = {
  enabled: boolean;
  /** The assignment that reports and their files are filed under. */
  assignmentId?: string | null;
  requiredElements?: ReportElement[];
  reminderTime?: string;
};

export type ReportPrefill = {
  assignmentId?: string | null;
  suggestedChips?: ReportChips | null;
  /** What the student has practised on that day. */
  evidence?: { sessions: number; answers: number; correct: number };
};

export type ReportReason = 'QUESTION' | 'STUCK' | 'HARD' | 'PLAN_NOT_DONE' | 'AI_DOUBT' | 'SAMPLED';

/** A student's account of one day, for the student and for staff. */
export type DailyReport = { [Text in keyof ReportTexts]?: string | null } & {
  id: string;
  studentId: string;
  courseId: string;
  submittedAt: string;
  /** How much a teacher should look at it. */
  status: 'RED' | 'YELLOW' | 'GREEN';
  /** Why it should be looked at. */
  reasons: ReportReason[];
  /** 2025-03-05 */
  reportDate: string;
  chips?: ReportChips;
  attachmentIds: string[];
  /** The files are no longer kept. */
  attachmentsExpired?: boolean;
  review?: { state: 'ACCEPTED' | 'REVIEWED'; comment?: string | null };
  aiDigest?: { description: string } | null;
};

export type ReportForm = ReportTexts & { chips: ReportChips };

export type ReportBody = Partial<ReportTexts> & {
  assignmentId: string;
  reportDate: string;
  chips: ReportChips;
  attachmentIds?: string[];
};
