// What a failed call means for the player, and what it says of it.

import { isUserFacingText } from '#/api/error-text';
import { ApiError, statusOf, detailOf } from '#/api/problems';
import type { SessionKind } from './types';

export const FINISH_RETRY_TEXT = 'Nie udało się zakończyć sesji.';
export const REFUSED_TEXT = 'Serwer nie przyjął odpowiedzi.';

/** The school's own explanation. Without a reply there is none, only words of the transport. */
export function problemDetail(failure: unknown): string | null {
  if (!(failure instanceof ApiError) || failure.status === 0) return null;
  const detail = detailOf(failure);
  return detail || (isUserFacingText(failure.message) ? failure.message : null);
}

export function startErrorText(failure: unknown, kind: SessionKind | null): string {
  const detail = problemDetail(failure);
  if (detail) return detail;
  switch (statusOf(failure)) {
    case 0:
      return 'Brak połączenia. Sprawdź internet i spróbuj ponownie.';
    case 403:
      return 'Ta lekcja nie jest jeszcze dla Ciebie dostępna albo nie masz zapisu na ten kurs.';
    case 404:
      return 'Nie ma takiej sesji.';
    case 409:
      return kind === 'TEST' ? 'Tego sprawdzianu nie można teraz rozpocząć.' : 'Tej sesji nie można teraz rozpocząć.';
    default:
      return 'Nie udało się przygotować pytań.';
  }
}

export function startErrorRetryable(failure: unknown): boolean {
  const status = statusOf(failure);
  return status === 0 || status === 429 || status >= 500;
}

/** "retry": nobody knows whether the response was stored. "conflict": ask how the session stands. "server": refused. */
export function classifyAnswerError(failure: unknown): 'retry' | 'conflict' | 'server' {
  const status = statusOf(failure);
  if (status === 409) return 'conflict';
  return startErrorRetryable(failure) || status === 408 ? 'retry' : 'server';
}

const FIRST_RETRY_MS = 2000;
const LONGEST_RETRY_MS = 60_000;

/** Doubles with each failure, without end: a test whose time is up has to be handed in. */
export const finishRetryDelayMs = (failures: number) =>
  Math.min(LONGEST_RETRY_MS, FIRST_RETRY_MS * 2 ** Math.min(Math.max(1, Math.trunc(failures)) - 1, 10));
