// From what a student writes to a stored hand-in: the form, its checks, the key that keeps it single, and why it
// failed.

import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { newIdempotencyKey } from '#/api/client';
import { NETWORK_TEXT } from '#/api/error-text';
import { keepKey, isRefusal, leavesDoubt, type KeptKey } from '#/api/kept-key';
import { ApiError, isCode, detailOf } from '#/api/problems';
import { unsent } from '#/api/unsent';
import { useStudentFiles } from '#/files/student/use-student-files';
import { haptic } from '#/platform/touch/haptics';
import { useSheetWrite } from '#/ui/sheet-write';
import { HOMEWORK_KEY, useFetchSubmissions, useSubmitWork } from './queries';
import { latestSubmissions, homeworkAction } from './rules';
import { submittedNotice, TOO_LATE_TEXT } from './texts';
import type { Submission, SubmissionForm, HomeworkItem } from './types';

export const SUBMISSION_MAX = 60_000;
export const LINK_TEXT = 'Wklej pełny adres zaczynający się od https://';

const TOO_LONG_TEXT = 'Za długie — najwyżej 60 000 znaków.';
const LINK = /^https?:\/\/[^\s/?#@]+\.[^\s/?#@]+(?:[/?#]\S*)?$/i;

/** What a student writes for one task, and its way to the teacher. */
export function useHandIn({ assignment, submission, state }: HomeworkItem, open: boolean, onDone: () => void) {
  const { id, courseId, submissionForm } = assignment;
  const draft = `homework/${id}`;
  const client = useQueryClient();
  const { mutateAsync: submit } = useSubmitWork();
  const fetchSubmissions = useFetchSubmissions();
  const files = useStudentFiles({ assignmentId: id, open });
  const write = useSheetWrite(open);
  const kept = useRef<KeptKey>(null);
  // The text outlives the sheet, its files don't. What was returned is corrected, not written again.
  const [text, setTextState] = useState(
    () => (unsent.get(draft) as string | undefined) ?? (state === 'returned' ? (submission?.content ?? '') : ''),
  );

  const form = submissionForm === 'LINK' || submissionForm === 'FILE' ? submissionForm : 'TEXT';
  const isCorrection = homeworkAction({ assignment, submission, state }) === 'resubmit';
  const { attachmentIds, ...attached } = files.summary;
  const check = validateAnswer(form, text, attached);

  const setText = (next: string) => {
    const cut = form === 'LINK' ? next : next.slice(0, SUBMISSION_MAX);
    setTextState(cut);
    unsent.set(draft, cut);
    write.clearError();
  };

  async function send(content: string) {
    const idBefore = submission?.id ?? null;
    const fileIds = takesFiles(form) ? attachmentIds : [];
    kept.current = submissionKey(kept.current, id, `${content}\u0001${fileIds.join(',')}`);
    try {
      await submit({ assignmentId: id, content, attachmentIds: fileIds, key: kept.current.key });
    } catch (failure) {
      if (leavesDoubt(failure)) void client.invalidateQueries({ queryKey: HOMEWORK_KEY });
      if (isRefusal(failure)) throw failure;
      // The reply may be lost and the work stored.
      const now = await fetchSubmissions(courseId).catch(() => []);
      if (!submissionLanded(now, id, content, idBefore)) throw failure;
    }
    unsent.remove(draft);
  }

  return {
    form,
    text,
    setText,
    files,
    check,
    isCorrection,
    isBusy: write.busy !== null,
    error: write.error,
    handIn: () => {
      if (!check.ok) return;
      void write.run({
        send: () => send(check.value),
        lost: 'Nie udało się oddać pracy.',
        failed: submitErrorText,
        notice: () => submittedNotice(isCorrection, submission?.reviewRequired),
        done: () => {
          haptic.light();
          onDone();
        },
      });
    },
  };
}

export type HandInForm = ReturnType<typeof useHandIn>;

/** What can't be handed in yet has no error while there is nothing wrong with it. */
type HandInCheck = { ok: true; value: string } | { ok: false; error: string | null };
type AttachedFiles = { busy: boolean; failed: boolean; count: number };

const refuse = (error: string | null = null): HandInCheck => ({ ok: false, error });

export const takesFiles = (form: SubmissionForm) => form === 'TEXT' || form === 'FILE';

/** Checks a hand-in that is text alone. */
export function validateSubmission(form: SubmissionForm, text: string): HandInCheck {
  const value = text.trim();
  if (!value) return refuse();
  if (value.length > SUBMISSION_MAX) return refuse(TOO_LONG_TEXT);
  return form === 'LINK' && !LINK.test(value) ? refuse(LINK_TEXT) : { ok: true, value };
}

/** Checks a hand-in that may come with files, or be nothing else. */
export function validateAnswer(form: SubmissionForm, text: string, files: AttachedFiles): HandInCheck {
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
  ['assignment_overdue', TOO_LATE_TEXT],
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
  const { status, code = '' } = failure;
  const detail = detailOf(failure);
  const known = PROBLEM_TEXTS.get(detail || code);
  if (known) return known;
  if (detail && !isCode(detail) && status !== 429 && status < 500) return detail;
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
