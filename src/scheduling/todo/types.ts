import type { ScheduledLesson, SentLesson } from '../lessons/types';

/** `attendanceRequired`: the outcome is told for each student, as in a group. */
export type ToMarkItem = { lesson: ScheduledLesson; attendanceRequired: boolean };

/** A lesson's time that became free, and whose lesson could move there. */
export type FreedSlot = {
  lessonId: string;
  startsAt: string;
  endsAt: string;
  /** NO_CANDIDATE when nobody could come, PROPOSED once offered. */
  state: string;
  candidate?: {
    lessonId: string;
    studentId: string;
    studentName?: string | null;
    fromStartsAt: string;
    toStartsAt: string;
  } | null;
};

export type LessonTodo = {
  toMark: ToMarkItem[];
  toMarkTotal: number;
  /** Where the next page of lessons to mark begins. */
  toMarkNext?: string | null;
  freed: FreedSlot[];
  counts: { toMark: number; proposalsToDecide: number; badge: number };
};

export type MarkOutcome = 'COMPLETED' | 'NO_SHOW';

export type MarkResults = { id: string; status: string; lesson?: SentLesson | null }[];
export type MarkResult = { results: MarkResults; succeeded: number };

/** What takes one mark back: the version tells whether somebody has changed the lesson since. */
export type MarkUndo = { lessonId: string; expectedVersion: number };

export type MarkSummary = { undo: MarkUndo[]; done: number; failed: number; failedIds: string[] };

type SentToMark = {
  items: { lesson: SentLesson; attendanceRequired: boolean }[];
  total: number;
  nextCursor?: string | null;
};
export type SentTodo = {
  lessons: {
    toMark: SentToMark;
    freed: FreedSlot[];
    counts: { toMark: number; proposalsToDecide: number };
  };
  badge: number;
};
export type SentToMarkPage = { toMark: SentToMark };
