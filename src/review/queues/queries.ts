import { useInfiniteQuery, useQuery, type QueryClient } from '@tanstack/react-query';
import { useKeyedMutation } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import { bulkReviewReports, fetchHasMyStudents, fetchReports, fetchReviewQueue, reviewReport } from './api';
import type { QueuePage, ReportFilter, ReviewScope, SubmissionStatus } from './types';

/** The works of a status, in either scope. */
export const queueKey = (status: SubmissionStatus) => [ROOT.review, 'queue', status] as const;

/** Whether the reviewer has students of their own. Only a clear yes counts. */
export const useHasMyStudents = (enabled: boolean): boolean =>
  useQuery({
    queryKey: [ROOT.review, 'my-students'],
    queryFn: fetchHasMyStudents,
    staleTime: 60_000,
    retry: false,
    enabled,
  }).data === true;

/** A queue, page after page, with the items of all its pages beside it. */
function useQueue<Item>(queryKey: readonly unknown[], fetchPage: (cursor?: string) => Promise<QueuePage<Item>>) {
  const pages = useInfiniteQuery({
    queryKey,
    queryFn: ({ pageParam }) => fetchPage(pageParam),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({ nextCursor }) => nextCursor || undefined,
    staleTime: 30_000,
  });
  return { ...pages, items: pages.data?.pages.flatMap(({ items }) => items) ?? [] };
}

export type Queue<Item> = ReturnType<typeof useQueue<Item>>;

export const useReviewQueue = (status: SubmissionStatus, scope: ReviewScope) =>
  useQueue([...queueKey(status), scope], (cursor) => fetchReviewQueue(status, scope, cursor));

export const useReportQueue = (filter: ReportFilter, scope: ReviewScope) =>
  useQueue([ROOT.review, 'reports', filter, scope], (cursor) => fetchReports(filter, scope, cursor));

/** Whatever a review changes, all lists and counts of this subject may show. */
const refreshReview = (client: QueryClient) => void client.invalidateQueries({ queryKey: [ROOT.review] });

export const useReviewReport = () => useKeyedMutation(reviewReport, refreshReview, refreshReview);
export const useBulkReview = () => useKeyedMutation(bulkReviewReports, refreshReview, refreshReview);
