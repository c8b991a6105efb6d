import type { ProposalFields } from '#/scheduling/proposals/api';

/** What the school lets a student ask for. */
export type StudentRequestEligibility = {
  /** PAYER_BLOCKED while requests are paused. */
  reason?: string | null;
  teachers: {
    instructorId: string;
    /** The teacher has terms open to requests. */
    hasTerms: boolean;
    courseIds: string[];
    /** Lesson lengths in minutes. */
    durations: number[];
    courseDurations?: { courseId: string; durations: number[] }[] | null;
  }[];
};

/** How long one teacher lets a weekly series run. */
export type StudentRequestPolicy = {
  seriesLimit: { mode: string; count?: number | null };
  seriesMaxCount?: number | null;
  seriesMaxUntil?: string | null;
  /** The end of the last lesson on that date. */
  seriesMaxUntilEndsAt?: string | null;
};

export type SeriesEnd = { kind: 'count'; count: number } | { kind: 'until'; until: string; endsAt: string };

export type WeeklyRule = { rrule: string; timezone?: string | null };

export type SeriesRuleRequest = {
  repeat: 'WEEKLY';
  weekdays: string[];
  dtStart: string;
  end: { count: number } | { until: string };
};

export type NewLessonRequest = Required<Pick<ProposalFields, 'openChoice' | 'newLesson' | 'startsAt' | 'endsAt'>> &
  Pick<ProposalFields, 'rrule' | 'timezone'>;
