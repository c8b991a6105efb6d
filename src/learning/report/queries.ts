import { queryOptions, useQuery, type QueryClient } from '@tanstack/react-query';
import { appClient, call, callList, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { readState } from '#/api/read';
import { withDefaults } from '#/api/requests/http';
import { useKeyedMutation } from '#/api/send-once';
import { reportOfDay } from './rules';
import type { ReportBody, DailyReport, ReportPrefill, ReportSettings } from './types';

const SHOWN = 14;

const getReportSettings = (courseId: string) =>
  call<ReportSettings>(appClient().GET('/courses/{courseId}/daily-report', { params: { path: { courseId } } }));

const getReportPrefill = (courseId: string, date: string) =>
  call<ReportPrefill>(appClient().GET('/daily-reports/prefill', { params: { query: { courseId, date } } }));

export const toReport = (sent: DailyReport): DailyReport => withDefaults(sent, { reasons: [], attachmentIds: [] });

const listMyReports = async (courseId: string, limit = SHOWN) =>
  (await callList<DailyReport>(appClient().GET('/daily-reports', { params: { query: { courseId, limit } } }))).map(
    toReport,
  );

const submitReport = (body: ReportBody, key?: string) =>
  call<DailyReport>(appClient().POST('/daily-reports', { params: { header: idem(key) }, body }));

const replaceReport = (reportId: string, body: ReportBody) =>
  call<DailyReport>(appClient().PUT('/daily-reports/{reportId}', { params: { path: { reportId } }, body }));

export const REPORT_KEY = [ROOT.practice, 'daily-report'] as const;
const SETTINGS_STALE_MS = 60_000;

export const useReportSettings = (courseId: string) =>
  useQuery({
    queryKey: [...REPORT_KEY, 'settings', courseId],
    queryFn: () => getReportSettings(courseId),
    staleTime: SETTINGS_STALE_MS,
    retry: false,
    enabled: courseId !== '',
  });

const reportsQuery = (courseId: string, enabled = true) =>
  queryOptions({
    queryKey: [...REPORT_KEY, 'list', courseId],
    queryFn: () => listMyReports(courseId),
    enabled: enabled && courseId !== '',
  });

/** The reports of a course, and the one of that day. */
export function useDailyReport(courseId: string, date: string) {
  const settings = useReportSettings(courseId);
  const enabled = settings.data?.enabled === true;
  const list = useQuery(reportsQuery(courseId, enabled));
  return {
    settings: settings.data,
    enabled,
    reports: list.data ?? [],
    today: reportOfDay(list.data, date),
    ...readState(settings, list),
  };
}

export const useReportPrefill = (courseId: string, date: string, active: boolean) =>
  useQuery({
    queryKey: [...REPORT_KEY, 'prefill', courseId, date],
    queryFn: () => getReportPrefill(courseId, date),
    staleTime: 30_000,
    enabled: active && courseId !== '',
  });

const readAgain = (client: QueryClient) => void client.invalidateQueries({ queryKey: REPORT_KEY });

/** Sends a new report, or the one with that id as a whole. */
export const useSendReport = (courseId: string, reportId?: string) =>
  useKeyedMutation((body: ReportBody, key) => (reportId ? replaceReport(reportId, body) : submitReport(body, key)), {
    done: readAgain,
    unsure: readAgain,
  });
