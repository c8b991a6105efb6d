// The request to delete an account: what is sent, and what the reply means.

import { NETWORK_MESSAGE, RATE_LIMIT_MESSAGE } from '#/api/error-text';
import { ApiError, hadNoReply, isRecord, problemCode } from '#/api/problems';
import { env } from '#/session/env';
import { fmtDateYear } from '#/ui/dates';

export const DELETION_REASON_MAX = 500;
export const DELETION_INFO_URL = `${env.site}/usuwanie-konta`;

export type AccountDeletionRequest = {
  requestId: string;
  /** An ISO instant. */
  createdAt: string;
};

/** The school has a request. */
export type DeletionRequested = {
  kind: 'requested';
  /** There was one before this one. */
  already: boolean;
  createdAt: string | null;
};
export type DeletionOutcome = DeletionRequested | { kind: 'error'; text: string };

export function buildDeletionBody(reason?: string | null): { reason?: string } {
  const text = (reason ?? '').trim().slice(0, DELETION_REASON_MAX);
  return text ? { reason: text } : {};
}

const dateOf = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && !Number.isNaN(Date.parse(value))) ?? null;

export const deletionSuccessOutcome = ({ createdAt }: AccountDeletionRequest): DeletionRequested => ({
  kind: 'requested',
  already: false,
  createdAt: dateOf(createdAt),
});

const error = (text: string): DeletionOutcome => ({ kind: 'error', text });

export function deletionErrorOutcome(failure: unknown): DeletionOutcome {
  const { status = null, body = null } = failure instanceof ApiError ? failure : {};
  const code = problemCode(failure);
  if (code === 'deletion_already_requested' || (status === 409 && !code)) {
    const { createdAt, requestedAt } = isRecord(body) ? body : {};
    return { kind: 'requested', already: true, createdAt: dateOf(createdAt, requestedAt) };
  }
  if (status === 429) return error(RATE_LIMIT_MESSAGE);
  if (hadNoReply(failure)) return error(NETWORK_MESSAGE);
  return error('Nie udało się wysłać wniosku. Spróbuj ponownie.');
}

/** 3 marca 2027, in one piece. */
const formatRequestDate = (at: string) => fmtDateYear(at).replaceAll(' ', '\u00a0');

export function deletionOutcomeText(outcome: DeletionOutcome): string {
  if (outcome.kind === 'error') return outcome.text;
  if (!outcome.already) return 'Wniosek wysłany. Trafił do administracji szkoły i do pelvan.';
  return outcome.createdAt
    ? `Wniosek o usunięcie konta złożono ${formatRequestDate(outcome.createdAt)} i czeka na rozpatrzenie.`
    : 'Wniosek o usunięcie konta już złożono i czeka na rozpatrzenie.';
}
