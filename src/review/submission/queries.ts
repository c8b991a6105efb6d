import { queryOptions, useQuery, useQueryClient, type QueryClient, type InfiniteData } from '@tanstack/react-query';
import { ROOT } from '#/api/keys';
import { statusOf } from '#/api/problems';
import { waitAtMost } from '#/api/requests/time-limit';
import { useKeyedMutation } from '#/api/send-once';
import { fetchCreditBalance } from '../credits/queries';
import { queueKey } from '../queues/queries';
import type { QueuePage, ReviewQueueItem } from '../queues/types';
import { fetchAiEstimate, fetchSubmission, gradeSubmission, requestAiSuggestion, returnSubmission } from './api';
import { canAfford } from './rules';
import type { AiSuggestion, SubmissionDetail } from './types';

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

/**
 * What the school has left, asked for again and again: whoever looks at it waits for credits or is about to spend some,
 * and nothing else tells of new ones.
 */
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

/** `before` is the suggestion that the teacher has put aside, if there was one: what follows it is another order. */
type Order = { id: string; before?: AiSuggestion | null };

/**
 * Shows the ordered suggestion as pending at once, so that nobody orders a second one before the hand-in is read again.
 */
export function useRequestAiSuggestion() {
  const queries = useQueryClient();
  const order = ({ id }: Order, key: string) =>
    requestAiSuggestion(id, key).catch((failure: unknown) => {
      if (statusOf(failure) === 402) void queries.resetQueries({ queryKey: BALANCE_KEY });
      throw failure;
    });
  return useKeyedMutation(order, {
    done: (client, _, { id }) => {
      client.setQueryData<SubmissionDetail>(
        submissionKey(id),
        (detail) =>
          detail && { ...detail, aiSuggestion: { status: 'PENDING', maxPoints: detail.assignmentPoints, checks: [] } },
      );
      void refreshReview(client);
    },
    unsure: refreshReview,
  });
}

const refreshReview = (client: QueryClient) => client.invalidateQueries({ queryKey: [ROOT.review] });

export type Verdict = { points: number; comment?: string } | { points: null; comment: string };

/** Both end with the id of the hand-in to open next, or null when none is left. */
export function useGradeActions(id: string) {
  const client = useQueryClient();
  const { mutateAsync } = useKeyedMutation(
    (verdict: Verdict, key) =>
      verdict.points === null ? returnSubmission(id, verdict.comment, key) : gradeSubmission(id, verdict, key),
    { done: () => {}, unsure: refreshReview },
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

/** How long a teacher waits for fresh lists before the next hand-in opens. */
const REFRESH_MS = 3000;

type Pages = InfiniteData<QueuePage<ReviewQueueItem>>;

/** The one after the current, or before it at the end of the list. */
export function followUp(ids: readonly string[], current: string): string | null {
  const place = ids.indexOf(current);
  return (place < 0 ? ids[0] : (ids[place + 1] ?? ids[place - 1])) ?? null;
}

/** The ids in the list of waiting hand-ins that was read last: the one that the teacher came from. */
function waitingList(client: QueryClient) {
  const [list] = client
    .getQueryCache()
    .findAll({ queryKey: queueKey('SUBMITTED') })
    .filter(({ state }) => state.data)
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  return () => (list?.state.data as Pages | undefined)?.pages.flatMap(({ items }) => items.map(({ id }) => id)) ?? [];
}

/**
 * To be called before a hand-in is graded, since a live event may refresh the list before the reply comes. What it
 * gives reads all lists again once the grade is stored, and finds the next hand-in in the order that the teacher saw,
 * without those that a colleague has graded meanwhile. A refresh that fails or takes long changes nothing.
 */
export function nextAfter(client: QueryClient, current: string): () => Promise<string | null> {
  const waiting = waitingList(client);
  const before = waiting();
  return async () => {
    await waitAtMost(REFRESH_MS, client.invalidateQueries({ queryKey: [ROOT.review] }));
    const left = new Set(waiting());
    return followUp(
      before.filter((id) => id === current || left.has(id)),
      current,
    );
  };
}
