import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useKeyedMutation } from '#/api/cache/mutation';
import { ROOT } from '#/api/keys';
import { fetchCreditBalance } from '../credits/api';
import { fetchAiEstimate, fetchSubmission, gradeSubmission, requestAiSuggestion, returnSubmission } from './api';
import { nextAfter } from './next';
import type { SubmissionDetail } from './types';

const submissionKey = (id: string) => [ROOT.review, 'submission', id];

export const useSubmission = (id: string) =>
  useQuery({
    queryKey: submissionKey(id),
    queryFn: () => fetchSubmission(id),
    staleTime: 15_000,
    enabled: id !== '',
  });

export const useAiEstimate = (id: string, enabled: boolean) =>
  useQuery({
    queryKey: [ROOT.review, 'estimate', id],
    queryFn: () => fetchAiEstimate(id),
    staleTime: 60_000,
    retry: false,
    enabled,
  });

/** What the school has left, read again with every suggestion. */
export const useAiBalance = (enabled: boolean) =>
  useQuery({
    queryKey: [ROOT.review, 'credit-balance'],
    queryFn: fetchCreditBalance,
    staleTime: 60_000,
    retry: false,
    enabled,
  }).data?.balance;

/** An ordered suggestion is on its way at once: until the work is read again, nobody shall order a second one. */
export const useRequestAiSuggestion = () =>
  useKeyedMutation(requestAiSuggestion, (client, _, id) => {
    client.setQueryData<SubmissionDetail>(
      submissionKey(id),
      (work) => work && { ...work, aiSuggestion: { status: 'PENDING', maxPoints: work.assignmentPoints, checks: [] } },
    );
    void client.invalidateQueries({ queryKey: [ROOT.review] });
  });

type Verdict = { points: number; comment?: string } | { points: null; comment: string };

/** Both end with the id of the work to open next, or null when none is left. */
export function useGradeActions(id: string) {
  const client = useQueryClient();
  const { mutateAsync } = useKeyedMutation(
    (verdict: Verdict, key) =>
      verdict.points === null ? returnSubmission(id, verdict.comment, key) : gradeSubmission(id, verdict, key),
    () => {},
  );
  const review = async (verdict: Verdict) => {
    const findNext = nextAfter(client, id);
    await mutateAsync(verdict);
    return findNext();
  };
  return {
    grade: (points: number, comment: string) => review({ points, ...(comment && { comment }) }),
    giveBack: (comment: string) => review({ points: null, comment }),
  };
}
