import { problemCode, statusOf } from '#/api/problems';
import { refusalText } from '#/api/refusals';
import { classifyUploadError, finalFailure, NOT_SENT, type UploadFailure } from '../queue/failures';
import type { StudentFileKind } from './policy';

const REFUSALS = new Map([
  ['assignment_closed', 'Zadanie jest już zamknięte.'],
  ['assignment_overdue', 'Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.'],
  ['attachments_not_supported', 'To zadanie nie przyjmuje plików.'],
  ['attachment_limit_exceeded', 'Przy tym zadaniu jest już za dużo plików.'],
  ['unsupported_file_type', 'Ten typ pliku nie jest obsługiwany.'],
  ['file_too_large', 'Plik jest za duży.'],
]);

/** Why a file was not sent for homework or a report. */
export function classifySubmissionUpload(failure: unknown, kind: StudentFileKind): UploadFailure {
  const code = problemCode(failure, REFUSALS) ?? '';
  const refusal = REFUSALS.get(code);
  if (refusal) return finalFailure(code === 'file_too_large' ? 'tooLarge' : 'rejected', refusal);
  // A task that is gone; for messages the same reply means a conversation.
  const isUnknownTask = statusOf(failure) === 404 && !refusalText(failure);
  if (isUnknownTask) return finalFailure('rejected', NOT_SENT);
  return classifyUploadError(failure, kind === 'IMAGE' ? 'IMAGE' : 'FILE');
}
