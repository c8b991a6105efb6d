import { useQuery } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { fetchReportCounts, fetchReviewCounts } from './api';

const often = { staleTime: 30_000, refetchInterval: 60_000, retry: false } as const;

/** How many works and reports wait for a review. A count that isn't there yet adds nothing. */
export function useReviewBadge(enabled: boolean): number {
  const works = useQuery({ queryKey: [ROOT.review, 'counts'], queryFn: fetchReviewCounts, enabled, ...often });
  const reports = useQuery({ queryKey: [ROOT.review, 'report-counts'], queryFn: fetchReportCounts, enabled, ...often });
  return (works.data?.total ?? 0) + (reports.data?.total ?? 0);
}
