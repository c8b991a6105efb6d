// Apart from the other queries, since the tabs show the count from the start.

import { useQuery } from '@tanstack/react-query';
import { appClient, call } from '#/api/client';
import { ROOT } from '#/api/keys';
import type { ReviewCounts } from './types';

const fetchReviewCounts = () => call<ReviewCounts>(appClient().GET('/submissions/review-queue/counts'));
const fetchReportCounts = () => call<ReviewCounts>(appClient().GET('/daily-reports/counts'));

const often = { staleTime: 30_000, refetchInterval: 60_000, retry: false } as const;

/** How many hand-ins and reports wait for a review. A count that isn't there yet adds nothing. */
export function useReviewBadge(enabled: boolean): number {
  const handIns = useQuery({ queryKey: [ROOT.review, 'counts'], queryFn: fetchReviewCounts, enabled, ...often });
  const reports = useQuery({ queryKey: [ROOT.review, 'report-counts'], queryFn: fetchReportCounts, enabled, ...often });
  return (handIns.data?.total ?? 0) + (reports.data?.total ?? 0);
}
