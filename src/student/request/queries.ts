// What a request for a new lesson builds on: who may be asked, for how long, and what would come of it.

import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import { refusedByServer } from '#/api/problems';
import { withDefaults } from '#/api/requests/http';
import { previewTermProposal, type ProposalFields } from '#/scheduling/proposals/api';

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

export type SeriesRulePreview = { rrule: string; timezone?: string | null };

export type SeriesRuleRequest = {
  repeat: 'WEEKLY';
  weekdays: string[];
  dtStart: string;
  end: { count: number } | { until: string };
};

export type NewLessonRequest = Required<Pick<ProposalFields, 'openChoice' | 'newLesson' | 'startsAt' | 'endsAt'>> &
  Pick<ProposalFields, 'rrule' | 'timezone'>;

async function getStudentRequestEligibility(): Promise<StudentRequestEligibility> {
  const { reason, teachers = [] } = await call<Partial<StudentRequestEligibility>>(
    appClient().GET('/student-request-eligibility'),
  );
  return { reason, teachers: teachers.map((teacher) => withDefaults(teacher, { courseIds: [], durations: [] })) };
}

const getStudentRequestPolicy = async (instructorId: string) =>
  withDefaults(
    await call<StudentRequestPolicy>(
      appClient().GET('/student-request-policy', { params: { query: { instructorId } } }),
    ),
    { seriesLimit: { mode: '' } },
  );

const previewSeriesRule = (rule: SeriesRuleRequest) =>
  call<SeriesRulePreview>(appClient().POST('/lesson-series/preview', { body: rule }));

const STALE_MS = 60_000;
const AGAIN_MS = 5000;

/** What a weekly request can't do without is asked for until it is there: the form says that it is being worked out. */
const untilThere = ({ state: { error } }: { state: { error: unknown } }) =>
  error !== null && !refusedByServer(error) && AGAIN_MS;

export const useEligibility = (enabled: boolean) =>
  useQuery({
    queryKey: [ROOT.studentRequestEligibility],
    queryFn: getStudentRequestEligibility,
    staleTime: STALE_MS,
    retry: false,
    enabled,
  });

export const useSeriesPolicy = (instructorId: string | null, enabled: boolean) =>
  useQuery({
    queryKey: ['student-request-policy', instructorId],
    queryFn: () => getStudentRequestPolicy(instructorId ?? ''),
    staleTime: STALE_MS,
    retry: false,
    refetchInterval: untilThere,
    enabled: enabled && instructorId !== null,
  });

export const useSeriesRule = (rule: SeriesRuleRequest | null) =>
  useQuery({
    queryKey: ['series-rule-preview', rule],
    queryFn: () => rule && previewSeriesRule(rule),
    staleTime: STALE_MS,
    retry: false,
    refetchInterval: untilThere,
    enabled: rule !== null,
  });

export const useRequestPreview = (body: NewLessonRequest | null) =>
  useQuery({
    queryKey: ['new-request-preview', body],
    queryFn: () => body && previewTermProposal(body),
    staleTime: 15_000,
    retry: false,
    enabled: body !== null,
  });
