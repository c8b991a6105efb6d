import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { appClient, call, callList } from '#/api/client';
import { ROOT } from '#/api/keys';
import { nullOn404 } from '#/api/problems';
import { useCurrentUser } from '#/session/auth';
import { DAY_MS } from '#/ui/dates';
import type { CreditBalance, CreditCharge, CreditLot, CreditWallet } from './types';

export type SentWallet = {
  balance: number;
  alert: string;
  cycle?: { startedAt?: string; nextPoolResetAt?: string | null; poolCreditsPerCycle?: number | null };
  lots?: CreditLot[] | null;
};
export type SentBalance = { balance: number; alert: string; cycleStartedAt: string };

const toAlert = (alert: string) => (alert === 'NONE' ? null : alert);

/** Null for a school without a wallet. */
async function fetchCreditWallet(): Promise<CreditWallet | null> {
  const sent = await nullOn404(call<SentWallet>(appClient().GET('/ai-credits')));
  return (
    sent && {
      balance: sent.balance,
      alert: toAlert(sent.alert),
      cycleStartedAt: sent.cycle?.startedAt,
      lots: sent.lots ?? [],
      nextPoolResetAt: sent.cycle?.nextPoolResetAt ?? null,
      poolCredits: sent.cycle?.poolCreditsPerCycle ?? 0,
    }
  );
}

export async function fetchCreditBalance(): Promise<CreditBalance | null> {
  const sent = await nullOn404(call<SentBalance>(appClient().GET('/ai-credits/balance')));
  return sent && { ...sent, alert: toAlert(sent.alert) };
}

/** The sum of all charges in a period. */
const fetchChargeSummary = (from: string, to: string) =>
  call<{ totalCharged: number }>(appClient().GET('/ai-credits/charges/summary', { params: { query: { from, to } } }));

const SHOWN = 50;

const fetchCreditCharges = (from: string, to: string) =>
  callList<CreditCharge>(appClient().GET('/ai-credits/charges', { params: { query: { from, to, limit: SHOWN } } }));

const CREDIT_VIEW_ROLES = ['TENANT_OWNER', 'TENANT_ADMIN', 'BILLING_MANAGER'] as const;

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

/** The charges since the cycle began, or in the last 30 days, up to the moment of each fetch. */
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
    queryFn: () => fetchCreditCharges(from, now()),
    ...shared,
  });
  return { from, summary, charges };
}
