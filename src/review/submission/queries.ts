import { queryOptions, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useKeyedMutation, leavesDoubt } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import { statusOf } from '#/api/problems';
import { readNow } from '#/api/read';
import { fetchCreditBalance } from '../credits/api';
import { fetchAiEstimate, fetchSubmission, gradeSubmission, requestAiSuggestion, returnSubmission } from './api';
import { nextAfter } from './next';
import { canAfford } from './suggestion/rules';
import type { SubmissionDetail } from './types';

const submissionKey = (id: string) => [ROOT.review, 'submission', id];

const submissionQuery = (id: string) =>
  queryOptions({
    queryKey: submissionKey(id),
    queryFn: () => fetchSubmission(id),
    staleTime: 15_000,
    enabled: id !== '',
  });

export const useSubmission = (id: string) => useQuery(submissionQuery(id));

export const useAiEstimate = (id: string, enabled: boolean) =>
  useQuery({
    queryKey: [ROOT.review, 'estimate', id],
    queryFn: () => fetchAiEstimate(id),
    staleTime: 60_000,
    retry: false,
    enabled,
  });

const BALANCE_KEY = [ROOT.review, 'credit-balance'];
const BALANCE_AGAIN_MS = 20_000;

/** What the school has left. Who looks at it waits for credits, or is about to spend some: nothing else tells of new ones. */
export const useAiBalance = (enabled: boolean) =>
  useQuery({
    queryKey: BALANCE_KEY,
    queryFn: fetchCreditBalance,
    staleTime: 60_000,
    refetchInterval: BALANCE_AGAIN_MS,
    retry: false,
    enabled,
  }).data?.balance;

/** Whether the school could pay for a suggestion now that it couldn't pay for before. Only a known balance counts. */
export function useIsPayable(id: string, enabled: boolean): boolean {
  const { data: estimate } = useAiEstimate(id, enabled);
  const balance = useAiBalance(enabled);
  return enabled && balance !== undefined && estimate !== undefined && canAfford(balance, estimate);
}

/** An ordered suggestion is on its way at once: until the work is read again, nobody shall order a second one. */
export function useRequestAiSuggestion() {
  const queries = useQueryClient();
  const order = (id: string, key: string) =>
    requestAiSuggestion(id, key).catch((failure: unknown) => {
      if (statusOf(failure) === 402) void queries.resetQueries({ queryKey: BALANCE_KEY });
      throw failure;
    });
  return useKeyedMutation(
    order,
    (client, _, id) => {
      client.setQueryData<SubmissionDetail>(
        submissionKey(id),
        (work) =>
          work && { ...work, aiSuggestion: { status: 'PENDING', maxPoints: work.assignmentPoints, checks: [] } },
      );
      void refreshReview(client);
    },
    refreshReview,
  );
}

const refreshReview = (client: QueryClient) => client.invalidateQueries({ queryKey: [ROOT.review] });

export type Verdict = { points: number; comment?: string } | { points: null; comment: string };

/** Whether the work stands as after this verdict: its reply was lost, or a colleague came to the same. */
export const holdsVerdict = ({ status, grade, returned }: SubmissionDetail, { points, comment = '' }: Verdict) =>
  points === null
    ? status === 'RETURNED' && returned?.comment === comment
    : status === 'GRADED' && grade?.points === points && (grade.comment ?? '') === comment;

/** Both end with the id of the work to open next, or null when none is left. */
export function useGradeActions(id: string) {
  const client = useQueryClient();
  const { mutateAsync } = useKeyedMutation(
    (verdict: Verdict, key) =>
      verdict.points === null ? returnSubmission(id, verdict.comment, key) : gradeSubmission(id, verdict, key),
    () => {},
    refreshReview,
  );
  const review = async (verdict: Verdict) => {
    const findNext = nextAfter(client, id);
    await mutateAsync(verdict).catch(async (failure: unknown) => {
      const now = leavesDoubt(failure) && (await readNow(client, submissionQuery(id)).catch(() => null));
      if (!now || !holdsVerdict(now, verdict)) throw failure;
    });
    return findNext();
  };
  return {
    grade: (points: number, comment: string) => review({ points, ...(comment && { comment }) }),
    giveBack: (comment: string) => review({ points: null, comment }),
  };
}
