// The request to delete an account: what is sent, and what its answer means.
import { isNetworkError, NETWORK_MESSAGE, RATE_LIMIT_MESSAGE } from '../../api/error-text';
import { ApiError, isRecord } from '../../api/problems';
import { problemCode } from '../../messaging/errors';
import type { AccountDeletionRequest } from '../../session/account-deletion';
import { env } from '../../session/env';
import { fmtDateYear } from '../../ui/dates';

export const DELETION_REASON_MAX = 500;
export const DELETION_INFO_URL = `${env.site}/usuwanie-konta`;

/** The school has a request. */
export type Requested = {
  /** It was there before this one. */
  already: boolean;
  createdAt: string | null;
};

export function buildDeletionBody(reason?: string | null): { reason?: string } {
  const text = (reason ?? '').trim().slice(0, DELETION_REASON_MAX);
  return text ? { reason: text } : {};
}

const dateOf = (...values: unknown[]) =>
  values.find((value): value is string => typeof value === 'string' && !Number.isNaN(Date.parse(value))) ?? null;

export const newRequest = ({ createdAt }: AccountDeletionRequest): Requested => ({
  already: false,
  createdAt: dateOf(createdAt),
});

/** The request for whose sake the school has refused this one; null for any other failure. */
export function earlierRequest(failure: unknown): Requested | null {
  const { status = null, body = null } = failure instanceof ApiError ? failure : {};
  const code = problemCode(failure);
  if (code !== 'deletion_already_requested' && (status !== 409 || code)) return null;
  const { createdAt, requestedAt } = isRecord(body) ? body : {};
  return { already: true, createdAt: dateOf(createdAt, requestedAt) };
}

export function deletionErrorText(failure: unknown): string {
  const status = failure instanceof ApiError ? failure.status : null;
  if (status === 429) return RATE_LIMIT_MESSAGE;
  if (status === 0 || isNetworkError(failure)) return NETWORK_MESSAGE;
  return 'Nie udało się wysłać wniosku. Spróbuj ponownie.';
}

/** 3 marca 2027, in one piece. */
const formatRequestDate = (at: string) => fmtDateYear(at).replaceAll(' ', '\u00a0');

export function requestedText({ already, createdAt }: Requested): string {
  if (!already) return 'Wniosek wysłany. Trafił do administracji szkoły i do pelvan.';
  return createdAt
    ? `Wniosek o usunięcie konta złożono ${formatRequestDate(createdAt)} i czeka na rozpatrzenie.`
    : 'Wniosek o usunięcie konta już złożono i czeka na rozpatrzenie.';
}
