// What the school keeps about its lessons. What it sends is worked out from this, for whoever asks, at that moment.

import type { AttendanceEntry, LessonHistoryEvent, LessonLifecycle, SentLesson } from '#/scheduling/lessons/types.ts';
import type { TermProposal } from '#/scheduling/proposals/types.ts';
import type { LessonSeries } from '#/scheduling/series/types.ts';

type WorkedOut = 'status' | 'phase' | 'phaseUntil' | 'can' | 'pendingProposal' | 'participants' | 'attendance';

export type Lesson = Omit<SentLesson, WorkedOut> & {
  /** A lesson is STARTED while its video session runs. */
  status: Exclude<LessonLifecycle, 'STARTED'>;
  attendance: AttendanceEntry[];
  history: LessonHistoryEvent[];
  inRoom: { userId: string; joinedAt: string }[];
  /** The start that its series gave it, once it was moved by itself. */
  seriesStartsAt?: string;
};

export type Series = LessonSeries & { durationMinutes: number };

export type Proposal = Omit<TermProposal, 'canAnswer'> & {
  scope?: 'OCCURRENCE' | 'FOLLOWING';
  /** The lesson that stands in the calendar while its request is undecided. */
  requestedLessonId?: string;
};

export type Timetable = { lessons: Lesson[]; series: Series[]; proposals: Proposal[] };
