import { appClient, call, idem } from '#/api/client';
import type { WithdrawalRequest } from './rules';

export const listWithdrawalRequests = () =>
  call<WithdrawalRequest[]>(appClient().GET('/enrollments/withdrawal-requests'));

export type Withdrawal = { enrollmentId: string; reason: string; reasonCode: string };

export const requestWithdrawal = ({ enrollmentId, ...body }: Withdrawal, key: string) =>
  call(
    appClient().POST('/enrollments/{enrollmentId}/withdrawal-requests', {
      params: { path: { enrollmentId }, header: idem(key) },
      body,
    }),
  );
