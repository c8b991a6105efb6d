// What a student should know before changing a lesson: what that costs, and what would come of it.

import { queryOptions, useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import { previewTermProposal } from '#/scheduling/proposals/api';
import type { Term } from '#/scheduling/terms/types';

export type CancellationPreview = {
  billable: boolean;
  lateCancelFrom?: string | null;
  /** How long before the lesson cancelling begins to cost. */
  lateCancelWindowHours?: number | null;
};

export type ChargeQuote = { gross?: number | string | null; net?: number | string | null; currency?: string | null };

export const getCancellationPreview = (lessonId: string) =>
  call<CancellationPreview>(
    appClient().GET('/lessons/{lessonId}/cancellation-preview', { params: { path: { lessonId } } }),
  );

export const getChargeQuote = (studentId: string, reason: string, courseId?: string | null) =>
  call<ChargeQuote>(
    appClient().GET('/student-accounts/{studentId}/charge-quote', {
      params: { path: { studentId }, query: { reason, courseId } },
    }),
  );

export const cancellationPreviewQuery = (lessonId: string | null | undefined) =>
  queryOptions({
    queryKey: [ROOT.lessons, 'cancellation-preview', lessonId],
    queryFn: () => getCancellationPreview(lessonId ?? ''),
    staleTime: 30_000,
  });

export const useCancellationPreview = (lessonId: string | null | undefined, enabled = true) =>
  useQuery({ ...cancellationPreviewQuery(lessonId), enabled: enabled && Boolean(lessonId) });

export const useMovePreview = (lessonId: string, term: Term | null, enabled = true) =>
  useQuery({
    queryKey: [ROOT.lessons, 'move-preview', lessonId, term?.startsAt, term?.endsAt],
    queryFn: () => previewTermProposal({ lessonId, startsAt: term?.startsAt, endsAt: term?.endsAt }),
    enabled: enabled && Boolean(lessonId) && term !== null,
    staleTime: 15_000,
    retry: false,
  });

export const useChargeQuote = (
  studentId: string | null | undefined,
  reason: string,
  courseId?: string | null,
  enabled = true,
) =>
  useQuery({
    queryKey: [ROOT.chargeQuote, studentId, reason, courseId ?? null],
    queryFn: () => getChargeQuote(studentId ?? '', reason, courseId),
    enabled: enabled && Boolean(studentId),
    staleTime: 300_000,
    retry: false,
  });
