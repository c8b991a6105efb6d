import { queryOptions, useQuery, type QueryClient } from '@tanstack/react-query';
import { appClient, call, callList, idem } from '#/api/client';
import { ROOT } from '#/api/keys';
import { useKeyedMutation } from '#/api/send-once';
import { myEnrollmentsQuery, type Enrollment } from '#/courses/enrollments';
import type { WithdrawalRequest } from './rules';

const listWithdrawalRequests = () => callList<WithdrawalRequest>(appClient().GET('/enrollments/withdrawal-requests'));

type Withdrawal = { enrollmentId: string; reason: string; reasonCode: string };

const requestWithdrawal = ({ enrollmentId, ...body }: Withdrawal, key: string) =>
  call(
    appClient().POST('/enrollments/{enrollmentId}/withdrawal-requests', {
      params: { path: { enrollmentId }, header: idem(key) },
      body,
    }),
  );

const WITHDRAWAL_REQUESTS_KEY = [ROOT.withdrawalRequests] as const;

export function useActiveEnrollment(courseId: string | null | undefined): Enrollment | undefined {
  const enrollments = useQuery(myEnrollmentsQuery()).data;
  return enrollments?.find((one) => one.status === 'ACTIVE' && one.courseId === courseId);
}

const requestsQuery = queryOptions({
  queryKey: WITHDRAWAL_REQUESTS_KEY,
  queryFn: listWithdrawalRequests,
  staleTime: 60_000,
  retry: false,
});

/** A school may have none; that shows at once, without a second try. */
export const useWithdrawalRequests = () => useQuery(requestsQuery);

const readAgain = (client: QueryClient) => void client.invalidateQueries({ queryKey: WITHDRAWAL_REQUESTS_KEY });

export const useRequestWithdrawal = () => useKeyedMutation(requestWithdrawal, { done: readAgain, unsure: readAgain });
