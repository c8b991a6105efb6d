import { appClient, call } from '#/api/client';
import type {
  SeriesRuleRequest,
  StudentRequestEligibility,
  StudentRequestPolicy,
  WeeklyRule,
} from '#/scheduling/requests/types';

export const getStudentRequestEligibility = () =>
  call<StudentRequestEligibility>(appClient().GET('/student-request-eligibility'));

export const getStudentRequestPolicy = (instructorId: string) =>
  call<StudentRequestPolicy>(appClient().GET('/student-request-policy', { params: { query: { instructorId } } }));

export const previewSeriesRule = (rule: SeriesRuleRequest) =>
  call<WeeklyRule>(appClient().POST('/lesson-series/preview', { body: rule }));
