import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { appClient, call, idem } from '#/api/client';
import { useKeyedSender } from '#/api/kept-key';
import { ROOT } from '#/api/keys';
import { myEnrollmentsQuery, type Enrollment } from '#/courses/enrollments';
import type { WithdrawalRequest } from './rules';

const listWithdrawalRequests = () => call<WithdrawalRequest[]>(appClient().GET('/enrollments/withdrawal-requests'));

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

/** A school may have none; that shows at once, without a second try. */
export const useWithdrawalRequests = () =>
  useQuery({
    queryKey: WITHDRAWAL_REQUESTS_KEY,
    queryFn: listWithdrawalRequests,
    staleTime: 60_000,
    retry: false,
  });

export function useRequestWithdrawal() {
  const client = useQueryClient();
  const send = useKeyedSender();
  return useMutation({
    mutationFn: (withdrawal: Withdrawal) => send(withdrawal, (key) => requestWithdrawal(withdrawal, key)),
    // After a lost reply the list tells whether the request was stored.
    onSettled: () => void client.invalidateQueries({ queryKey: WITHDRAWAL_REQUESTS_KEY }),
  });
}
