// From what a student writes to a stored hand-in: the form, its checks, and why it failed.

import { NETWORK_TEXT } from '#/api/error-text';
import { ApiError, isCode, detailOf } from '#/api/problems';
import { useStudentFiles } from '#/files/student/use-student-files';
import { haptic } from '#/platform/touch/haptics';
import { useDraft } from '#/ui/draft';
import { useSheetWrite } from '#/ui/sheet-write';
import { homeworkPlace } from './drafts';
import { useSubmitWork } from './queries';
import { homeworkAction } from './rules';
import { submittedNotice, TOO_LATE_TEXT } from './texts';
import type { SubmissionForm, HomeworkItem } from './types';

export const SUBMISSION_MAX = 60_000;
export const LINK_TEXT = 'Wklej pełny adres zaczynający się od https://';

const TOO_LONG_TEXT = 'Za długie — najwyżej 60 000 znaków.';
const LINK = /^https?:\/\/[^\s/?#@]+\.[^\s/?#@]+(?:[/?#]\S*)?$/i;

/** What a student writes for one task, and its way to the teacher. */
export function useHandIn({ assignment, submission, state }: HomeworkItem, open: boolean, onDone: () => void) {
  const { id, courseId, submissionForm } = assignment;
  const place = homeworkPlace(courseId, id);
  const write = useSheetWrite(open);
  const submit = useSubmitWork();
  const files = useStudentFiles({ place, assignmentId: id, write });
  // What was returned is corrected, not written again.
  const returned = state === 'returned' ? submission?.content : null;
  const [text, keepText] = useDraft(place, returned ?? '', write, { isStored: true, isKept: true });

  const form = submissionForm === 'LINK' || submissionForm === 'FILE' ? submissionForm : 'TEXT';
  const action = homeworkAction({ assignment, submission, state });
  const isCorrection = action === 'resubmit';
  const { attachmentIds, ...attached } = files.summary;
  const check = validateAnswer(form, text, attached);

  const setText = (next: string) => {
    keepText(form === 'LINK' ? next : next.slice(0, SUBMISSION_MAX));
    write.clearError();
  };

  return {
    place,
    form,
    text,
    setText,
    files,
    check,
    isCorrection,
    isBusy: write.busy !== null,
    error: write.errorWhile(isCorrection || action === 'submit'),
    handIn: () => {
      if (!check.ok) return;
      const work = {
        courseId,
        assignmentId: id,
        content: check.value,
        attachmentIds: takesFiles(form) ? attachmentIds : [],
      };
      void write.run({
        send: () => submit(work, submission?.id ?? null),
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
type AnswerCheck = { ok: true; value: string } | { ok: false; error: string | null };
type AttachedFiles = { busy: boolean; failed: boolean; count: number };

const refuse = (error: string | null = null): AnswerCheck => ({ ok: false, error });

export const takesFiles = (form: SubmissionForm) => form === 'TEXT' || form === 'FILE';

/** Checks a hand-in that is text alone. */
export function validateSubmission(form: SubmissionForm, text: string): AnswerCheck {
  const value = text.trim();
  if (!value) return refuse();
  if (value.length > SUBMISSION_MAX) return refuse(TOO_LONG_TEXT);
  return form === 'LINK' && !LINK.test(value) ? refuse(LINK_TEXT) : { ok: true, value };
}

/** Checks a hand-in that may come with files, or be nothing else. */
export function validateAnswer(form: SubmissionForm, text: string, files: AttachedFiles): AnswerCheck {
  if (form === 'LINK') return validateSubmission(form, text);
  const value = text.trim();
  if (value.length > SUBMISSION_MAX) return refuse(TOO_LONG_TEXT);
  if (files.busy || files.failed) return refuse();
  const isEmpty = files.count === 0 && (form === 'FILE' || !value);
  return isEmpty ? refuse() : { ok: true, value };
}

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
