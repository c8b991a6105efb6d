import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ROOT } from '#/api/keys';
import { useCurrentUser } from '#/session/auth';
import { DAY_MS } from '#/ui/dates';
import { fetchChargeSummary, fetchCreditBalance, fetchCreditCharges, fetchCreditWallet } from './api';

const CREDIT_VIEW_ROLES = ['TENANT_OWNER', 'TENANT_ADMIN', 'BILLING_MANAGER'] as const;
const SHOWN = 50;

const now = () => new Date().toISOString();

/** Whether the signed-in person may see what the school has. */
export const useCreditAccess = (): boolean => useCurrentUser().hasRole(...CREDIT_VIEW_ROLES);

export const useCreditWallet = (enabled = true) =>
  useQuery({ queryKey: [ROOT.aiCredits, 'wallet'], queryFn: fetchCreditWallet, staleTime: 60_000, enabled });

export const useCreditBalance = (enabled: boolean) =>
  useQuery({
    queryKey: [ROOT.aiCredits, 'balance'],
    queryFn: fetchCreditBalance,
    staleTime: 5 * 60_000,
    retry: false,
    enabled,
  });

/** What was taken since the cycle began, or in the last 30 days, up to the moment of each fetch. */
export function useCreditHistory(cycleStart: string | undefined, enabled: boolean) {
  const [monthAgo] = useState(() => new Date(Date.now() - 30 * DAY_MS).toISOString());
  const from = cycleStart ?? monthAgo;
  const shared = { staleTime: 60_000, enabled };
  const summary = useQuery({
    queryKey: [ROOT.aiCredits, 'summary', from],
    queryFn: () => fetchChargeSummary(from, now()),
    ...shared,
  });
  const charges = useQuery({
    queryKey: [ROOT.aiCredits, 'charges', from],
    queryFn: () => fetchCreditCharges(from, now(), SHOWN),
    ...shared,
  });
  return { from, summary, charges };
}
