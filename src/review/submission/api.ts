import { appClient, call, idem } from '#/api/client';
import { withDefaults } from '#/api/requests/http';
import { toAttachment, type SentAttachment } from '#/learning/homework/api';
import type { AiEstimate, SubmissionDetail } from './types';

export type SentDetail = Omit<SubmissionDetail, 'attachments'> & { attachments?: SentAttachment[] };

const at = (submissionId: string) => ({ path: { submissionId } });

export async function fetchSubmission(submissionId: string): Promise<SubmissionDetail> {
  const sent = await call<SentDetail>(appClient().GET('/submissions/{submissionId}', { params: at(submissionId) }));
  return {
    ...withDefaults(sent, { assignmentTitle: '' }),
    attachments: (sent.attachments ?? []).map(toAttachment),
    aiSuggestion: sent.aiSuggestion && withDefaults(sent.aiSuggestion, { checks: [] }),
  };
}

export const gradeSubmission = (submissionId: string, body: { points: number; comment?: string }, key: string) =>
  call(
    appClient().POST('/submissions/{submissionId}/grade', {
      params: { ...at(submissionId), header: idem(key) },
      body,
    }),
  );

export const returnSubmission = (submissionId: string, comment: string, key: string) =>
  call(
    appClient().POST('/submissions/{submissionId}/return', {
      params: { ...at(submissionId), header: idem(key) },
      body: { comment },
    }),
  );

export const fetchAiEstimate = (submissionId: string) =>
  call<AiEstimate>(appClient().GET('/submissions/{submissionId}/ai-suggestion/estimate', { params: at(submissionId) }));

export const requestAiSuggestion = (submissionId: string, key: string) =>
  call(
    appClient().POST('/submissions/{submissionId}/ai-suggestion', {
      params: { ...at(submissionId), header: idem(key) },
    }),
  );
