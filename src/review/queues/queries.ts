import { useInfiniteQuery, useQuery, type QueryClient } from '@tanstack/react-query';
import { appClient, call, callList, callPage, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { withDefaults } from '#/api/requests/http';
import { waitAtMost } from '#/api/requests/time-limit';
import { useKeyedMutation } from '#/api/send-once';
import { toReport } from '#/learning/report/queries';
import type { DailyReport } from '#/learning/report/types';
import type { SubmissionStatus } from '../submission/types';
import type { QueuePage, ReportFilter, ReviewScope, BulkReviewResult, ReviewQueueItem } from './types';

/** The service knows no word for "all". */
const mineParam = (scope: ReviewScope) => (scope === 'mine' ? true : undefined);

const REVIEW_PAGE = 30;

async function fetchHasMyStudents(): Promise<boolean> {
  const query = { mine: true, status: 'ACTIVE', limit: 1 };
  return (await callList(appClient().GET('/enrollments', { params: { query } }))).length > 0;
}

async function fetchReviewQueue(status: SubmissionStatus, scope: ReviewScope, cursor?: string) {
  const query = { status, mine: mineParam(scope), cursor, limit: REVIEW_PAGE };
  const { items, nextCursor } = await callPage<ReviewQueueItem>(
    appClient().GET('/submissions/review-queue', { params: { query } }),
  );
  return { items: items.map((item) => withDefaults(item, { assignmentTitle: '' })), nextCursor };
}

async function fetchReports(filter: ReportFilter, scope: ReviewScope, cursor?: string) {
  const query = { reviewed: filter === 'REVIEWED', mine: mineParam(scope), cursor, limit: REVIEW_PAGE };
  const { items, nextCursor } = await callPage<DailyReport>(appClient().GET('/daily-reports', { params: { query } }));
  return { items: items.map(toReport), nextCursor };
}

const reviewReport = (reportId: string, key: string) =>
  call(
    appClient().POST('/daily-reports/{reportId}/review', {
      params: { path: { reportId }, header: idem(key) },
      body: { action: 'REVIEWED' },
    }),
  );

const bulkReviewReports = (ids: readonly string[], key: string) =>
  call<BulkReviewResult>(
    appClient().POST('/daily-reports/bulk-review', {
      params: { header: idem(key) },
      body: { action: 'REVIEWED', ids },
    }),
  );

/** All hand-ins of a status, whichever students are shown. */
export const queueKey = (status: SubmissionStatus) => [ROOT.review, 'queue', status] as const;

/** Whoever runs the school begins with everybody's students. */
export const defaultScope = (isAdmin: boolean): ReviewScope => (isAdmin ? 'all' : 'mine');

export const effectiveScope = (chosen: ReviewScope, hasStudents: boolean): ReviewScope =>
  hasStudents ? chosen : 'all';

export const scopeOptions = (hasStudents: boolean): ReviewScope[] => (hasStudents ? ['mine', 'all'] : []);

/** Whether the reviewer has students of their own. Only a clear yes counts. */
export const useHasMyStudents = (enabled: boolean) =>
  useQuery({
    queryKey: [ROOT.review, 'my-students'],
    queryFn: fetchHasMyStudents,
    staleTime: 60_000,
    retry: false,
    enabled,
  });

/** How long somebody who has pressed waits for a fresh list. */
const READ_MS = 3000;

/** A queue, page after page, with the items of all its pages beside it. */
function useQueue<Item>(queryKey: readonly unknown[], fetchPage: (cursor?: string) => Promise<QueuePage<Item>>) {
  const pages = useInfiniteQuery({
    queryKey,
    queryFn: ({ pageParam }) => fetchPage(pageParam),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: ({ nextCursor }) => nextCursor || undefined,
    staleTime: 30_000,
  });
  const itemsOf = (data = pages.data) => data?.pages.flatMap(({ items }) => items) ?? [];
  return {
    ...pages,
    items: itemsOf(),
    /** What the school has at this moment; the items as they are known, if it doesn't say so soon. */
    readItems: async () => itemsOf((await waitAtMost(READ_MS, pages.refetch()))?.data),
  };
}

export type Queue<Item> = ReturnType<typeof useQueue<Item>>;

export const useReviewQueue = (status: SubmissionStatus, scope: ReviewScope) =>
  useQueue([...queueKey(status), scope], (cursor) => fetchReviewQueue(status, scope, cursor));

export const useReportQueue = (filter: ReportFilter, scope: ReviewScope) =>
  useQueue([ROOT.review, 'reports', filter, scope], (cursor) => fetchReports(filter, scope, cursor));

/** A review may change any list or count here. */
const refreshReview = (client: QueryClient) => void client.invalidateQueries({ queryKey: [ROOT.review] });

export const useReviewReport = () => useKeyedMutation(reviewReport, { done: refreshReview, unsure: refreshReview });
export const useBulkReview = () => useKeyedMutation(bulkReviewReports, { done: refreshReview, unsure: refreshReview });
