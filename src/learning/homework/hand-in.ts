// From a typed answer to a stored hand-in: the checks before, the key that keeps it single, the words for a failure.

import { newIdempotencyKey } from '#/api/client';
import { NETWORK_TEXT } from '#/api/error-text';
import { keepKey, type KeptKey } from '#/api/kept-key';
import { ApiError, isRecord, problemCode } from '#/api/problems';
import { latestSubmissions } from './rules';
import type { Submission, SubmissionForm } from './types';

export const SUBMISSION_MAX = 60_000;
export const LINK_TEXT = 'Wklej pełny adres zaczynający się od https://';

const TOO_LONG_TEXT = 'Za długie — najwyżej 60 000 znaków.';
const LINK = /^https?:\/\/[^\s/?#@]+\.[^\s/?#@]+(?:[/?#]\S*)?$/i;

/** An answer that can't be handed in yet has no error while there is nothing wrong with it. */
type AnswerCheck = { ok: true; value: string } | { ok: false; error: string | null };
type AttachedFiles = { busy: boolean; failed: boolean; count: number };

const refuse = (error: string | null = null): AnswerCheck => ({ ok: false, error });

export const takesFiles = (form: SubmissionForm) => form === 'TEXT' || form === 'FILE';

/** Checks an answer that is text alone. */
export function validateSubmission(form: SubmissionForm, text: string): AnswerCheck {
  const value = text.trim();
  if (!value) return refuse();
  if (value.length > SUBMISSION_MAX) return refuse(TOO_LONG_TEXT);
  return form === 'LINK' && !LINK.test(value) ? refuse(LINK_TEXT) : { ok: true, value };
}

/** Checks an answer that may come with files, or be nothing else. */
export function validateAnswer(form: SubmissionForm, text: string, files: AttachedFiles): AnswerCheck {
  if (form === 'LINK') return validateSubmission(form, text);
  const value = text.trim();
  if (value.length > SUBMISSION_MAX) return refuse(TOO_LONG_TEXT);
  if (files.busy || files.failed) return refuse();
  const isEmpty = files.count === 0 && (form === 'FILE' || !value);
  return isEmpty ? refuse() : { ok: true, value };
}

/** One key for each hand-in, for as long as its content stays the same. `id` names what is handed in. */
export const submissionKey = (kept: KeptKey | null, id: string, content: string, newKey = newIdempotencyKey): KeptKey =>
  keepKey(kept, `${id}\0${content}`, newKey);

const PROBLEM_TEXTS = new Map([
  ['assignment_closed', 'To zadanie jest już zamknięte.'],
  ['assignment_overdue', 'Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.'],
  ['already_submitted', 'Twoja praca już czeka na ocenę.'],
  ['already_graded', 'To zadanie jest już ocenione.'],
  ['attachment_not_attachable', 'Pliki trzeba dodać ponownie.'],
  ['attachment_expired', 'Pliki wygasły. Dodaj je ponownie.'],
  ['submission_empty', 'Dodaj odpowiedź albo plik.'],
  ['link_invalid', LINK_TEXT],
  ['unsupported_file_type', 'Ten typ pliku nie jest obsługiwany.'],
  ['file_too_large', 'Plik jest za duży.'],
  ['attachment_limit_exceeded', 'Przy tym zadaniu jest już za dużo plików.'],
]);

const STATUS_TEXTS = new Map([
  [400, 'Sprawdź treść oddania.'],
  [403, 'To zadanie nie jest już dostępne.'],
  [404, 'To zadanie nie jest już dostępne.'],
  [409, 'Tego zadania nie można teraz oddać.'],
  [429, 'Za dużo prób. Spróbuj za chwilę.'],
]);

export function submitErrorText(failure: unknown): string {
  if (!(failure instanceof ApiError) || failure.status === 0) return NETWORK_TEXT;
  const { status } = failure;
  const detail = isRecord(failure.body) && typeof failure.body.detail === 'string' ? failure.body.detail.trim() : '';
  const isSentence = detail.includes(' ');
  const known = !isSentence && PROBLEM_TEXTS.get(problemCode(failure, PROBLEM_TEXTS) ?? '');
  if (known) return known;
  if (isSentence && status !== 429 && status < 500) return detail;
  if (status >= 500) return 'Serwer nie odpowiada. Spróbuj za chwilę.';
  return STATUS_TEXTS.get(status) ?? 'Nie udało się oddać pracy. Spróbuj ponownie.';
}

/** Whether a hand-in whose reply was lost is stored after all. */
export function submissionLanded(
  submissions: readonly Submission[],
  assignmentId: string,
  content: string,
  idBefore: string | null,
): boolean {
  const latest = latestSubmissions(submissions).get(assignmentId);
  return latest?.status === 'SUBMITTED' && latest.id !== idBefore && (latest.content ?? '').trim() === content.trim();
}
