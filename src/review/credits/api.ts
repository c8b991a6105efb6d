import { appClient, call } from '#/api/client';
import { nullOn404 } from '#/api/problems';
import type { CreditBalance, CreditCharge, CreditLot, CreditWallet } from './types';

export type SentWallet = {
  balance: number;
  alert: string;
  cycle: { startedAt: string; nextPoolResetAt?: string | null; poolCreditsPerCycle?: number | null };
  lots?: CreditLot[] | null;
};
export type SentBalance = { balance: number; alert: string; cycleStartedAt: string };

const toAlert = (alert: string) => (alert === 'NONE' ? null : alert);

/** Null for a school without a wallet. */
export async function fetchCreditWallet(): Promise<CreditWallet | null> {
  const sent = await nullOn404(call<SentWallet>(appClient().GET('/ai-credits')));
  return (
    sent && {
      balance: sent.balance,
      alert: toAlert(sent.alert),
      cycleStartedAt: sent.cycle.startedAt,
      lots: sent.lots ?? [],
      nextPoolResetAt: sent.cycle.nextPoolResetAt ?? null,
      poolCredits: sent.cycle.poolCreditsPerCycle ?? 0,
    }
  );
}

export async function fetchCreditBalance(): Promise<CreditBalance | null> {
  const sent = await nullOn404(call<SentBalance>(appClient().GET('/ai-credits/balance')));
  return sent && { ...sent, alert: toAlert(sent.alert) };
}

/** All that was taken in a time. */
export const fetchChargeSummary = (from: string, to: string) =>
  call<{ totalCharged: number }>(appClient().GET('/ai-credits/charges/summary', { params: { query: { from, to } } }));

export const fetchCreditCharges = (from: string, to: string, limit = 100) =>
  call<CreditCharge[]>(appClient().GET('/ai-credits/charges', { params: { query: { from, to, limit } } }));
