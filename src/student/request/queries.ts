// What a request for a new lesson builds on: who may be asked, for how long, and what would come of it.
import { useQuery } from '@tanstack/react-query';
import { ROOT } from '../../api/keys';
import type { NewLessonRequest, SeriesRuleRequest } from '../../scheduling/requests/types';
import { getStudentRequestEligibility, getStudentRequestPolicy, previewNewRequest, previewSeriesRule } from './api';

const STALE_MS = 60_000;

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
    enabled: enabled && instructorId !== null,
  });

export const useSeriesRule = (rule: SeriesRuleRequest | null) =>
  useQuery({
    queryKey: ['series-rule-preview', rule],
    queryFn: () => rule && previewSeriesRule(rule),
    staleTime: STALE_MS,
    retry: false,
    enabled: rule !== null,
  });

export const useRequestPreview = (body: NewLessonRequest | null) =>
  useQuery({
    queryKey: ['new-request-preview', body],
    queryFn: () => body && previewNewRequest(body),
    staleTime: 15_000,
    retry: false,
    enabled: body !== null,
  });
