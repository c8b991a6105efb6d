import { appClient, call, idem } from '#/api/client';
import type { DailyReport } from '#/learning/report/types';
import { mineParam } from './scope';
import type {
  BulkReviewResult,
  QueuePage,
  ReportFilter,
  ReviewCounts,
  ReviewQueueItem,
  ReviewScope,
  SubmissionStatus,
} from './types';

const REVIEW_PAGE = 30;

export const fetchReviewCounts = () => call<ReviewCounts>(appClient().GET('/submissions/review-queue/counts'));
export const fetchReportCounts = () => call<ReviewCounts>(appClient().GET('/daily-reports/counts'));

export async function fetchHasMyStudents(): Promise<boolean> {
  const query = { mine: true, status: 'ACTIVE', limit: 1 };
  const { items } = await call<{ items: unknown[] }>(appClient().GET('/enrollments', { params: { query } }));
  return items.length > 0;
}

export const fetchReviewQueue = (status: SubmissionStatus, scope: ReviewScope, cursor?: string) =>
  call<QueuePage<ReviewQueueItem>>(
    appClient().GET('/submissions/review-queue', {
      params: { query: { status, mine: mineParam(scope), cursor, limit: REVIEW_PAGE } },
    }),
  );

export const fetchReports = (filter: ReportFilter, scope: ReviewScope, cursor?: string) =>
  call<QueuePage<DailyReport>>(
    appClient().GET('/daily-reports', {
      params: { query: { reviewed: filter === 'REVIEWED', mine: mineParam(scope), cursor, limit: REVIEW_PAGE } },
    }),
  );

export const reviewReport = (reportId: string, key: string) =>
  call(
    appClient().POST('/daily-reports/{reportId}/review', {
      params: { path: { reportId }, header: idem(key) },
      body: { action: 'REVIEWED' },
    }),
  );

export const bulkReviewReports = (ids: readonly string[], key: string) =>
  call<BulkReviewResult>(
    appClient().POST('/daily-reports/bulk-review', {
      params: { header: idem(key) },
      body: { action: 'REVIEWED', ids },
    }),
  );
