import { appClient, call, idem } from '#/api/client';
import type { DailyReport, ReportBody, ReportPrefill, ReportSettings } from './types';

const SHOWN = 14;

export const getReportSettings = (courseId: string) =>
  call<ReportSettings>(appClient().GET('/courses/{courseId}/daily-report', { params: { path: { courseId } } }));

export const getReportPrefill = (courseId: string, date: string) =>
  call<ReportPrefill>(appClient().GET('/daily-reports/prefill', { params: { query: { courseId, date } } }));

export const listMyReports = async (courseId: string, limit = SHOWN) =>
  (await call<{ items: DailyReport[] }>(appClient().GET('/daily-reports', { params: { query: { courseId, limit } } })))
    .items;

export const submitReport = (body: ReportBody, key?: string) =>
  call(appClient().POST('/daily-reports', { params: { header: idem(key) }, body }));

export const replaceReport = (reportId: string, body: ReportBody) =>
  call(appClient().PUT('/daily-reports/{reportId}', { params: { path: { reportId } }, body }));
