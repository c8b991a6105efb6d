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

const NOTHING_READ = { textUnits: 0, images: 0, pdfPages: 0, otherFiles: 0 };

export async function fetchAiEstimate(submissionId: string): Promise<AiEstimate> {
  const estimate = appClient().GET('/submissions/{submissionId}/ai-suggestion/estimate', { params: at(submissionId) });
  return withDefaults(await call<AiEstimate>(estimate), { breakdown: NOTHING_READ });
}

export const requestAiSuggestion = (submissionId: string, key: string) =>
  call(
    appClient().POST('/submissions/{submissionId}/ai-suggestion', {
      params: { ...at(submissionId), header: idem(key) },
    }),
  );
