import { appClient, call } from '../../api/client';
import { createTermProposal, previewTermProposal } from '../../scheduling/proposals/api';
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

// A request for a new lesson is a proposal of its term.
export const previewNewRequest = (body: NewLessonRequest) => previewTermProposal(body);
export const sendNewRequest = (body: NewLessonRequest, key: string) => createTermProposal(body, key);
