// A student's request to leave a course, which the school accepts or rejects.
export const CHURN_REASONS = [
  { id: 'PRICE', label: 'Cena' },
  { id: 'SCHEDULE', label: 'Brak pasującego terminu' },
  { id: 'RESULTS', label: 'Niezadowolenie z postępów' },
  { id: 'GOAL_REACHED', label: 'Osiągnięty cel' },
  { id: 'MOVED', label: 'Przeprowadzka' },
  { id: 'TEACHER', label: 'Prowadzący' },
  { id: 'HEALTH', label: 'Zdrowie' },
  { id: 'OTHER', label: 'Inny powód' },
] as const;

const WITHDRAWAL_REASON_MIN = 3;
export const WITHDRAWAL_REASON_MAX = 2000;

export type WithdrawalRequest = { enrollmentId: string; createdAt: string; status: string };

export const withdrawalValid = (text: string, reasonCode: string | null) =>
  Boolean(reasonCode) && text.trim().length >= WITHDRAWAL_REASON_MIN && text.length <= WITHDRAWAL_REASON_MAX;

/** Where the newest request of an enrollment stands; null for none and for one that was accepted. */
export function withdrawalState(
  requests: readonly WithdrawalRequest[] | null | undefined,
  enrollmentId: string | null | undefined,
): string | null {
  const newest = requests
    ?.filter((one) => one.enrollmentId === enrollmentId)
    .reduce<WithdrawalRequest | null>((last, one) => (last && last.createdAt >= one.createdAt ? last : one), null);
  return newest && newest.status !== 'ACCEPTED' ? newest.status : null;
}
