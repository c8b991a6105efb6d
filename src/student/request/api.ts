import { appClient, call, idem } from '../../api/client';
import type { TermProposalPreview } from '../../scheduling/proposals/types';
import type {
  NewLessonRequest,
  SeriesRuleRequest,
  StudentRequestEligibility,
  StudentRequestPolicy,
  WeeklyRule,
} from '../../scheduling/requests/types';

export const getStudentRequestEligibility = () =>
  call<StudentRequestEligibility>(appClient().GET('/student-request-eligibility'));

export const getStudentRequestPolicy = (instructorId: string) =>
  call<StudentRequestPolicy>(appClient().GET('/student-request-policy', { params: { query: { instructorId } } }));

export const previewSeriesRule = (rule: SeriesRuleRequest) =>
  call<WeeklyRule>(appClient().POST('/lesson-series/preview', { body: rule }));

export const previewNewRequest = (body: NewLessonRequest) =>
  call<TermProposalPreview>(appClient().POST('/term-proposals/preview', { body }));

export const sendNewRequest = (body: NewLessonRequest, key: string) =>
  call<{ outcome?: string | null }>(appClient().POST('/term-proposals', { params: { header: idem(key) }, body }));
