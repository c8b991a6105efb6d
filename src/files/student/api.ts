// The files that students hand in with homework and reports, as the service keeps them.

import { apiUrl } from '#/api/client';
import { problemCode, statusOf } from '#/api/problems';
import { refusalText } from '#/api/refusals';
import { fillPath, query } from '#/api/requests/http';
import { uploadFile, type UploadRequest } from '#/api/upload';
import { classifyUploadError, finalFailure, NOT_SENT, type UploadFailure } from '../failures';
import type { OpenableFile } from '../open/open';
import type { StudentFileKind } from './rules';

export type SubmittedFile = {
  id: string;
  fileName: string;
  /** "IMAGE", "AUDIO" or another. */
  kind: string;
  contentType: string;
  sizeBytes: number;
  hasThumb: boolean;
  note: string | null;
  /** The service has deleted it. */
  gone: boolean;
};

/** Repeating an upload with the same key stores the file only once. Some reports have no assignment. */
export const uploadSubmissionFile = (
  assignmentId: string,
  file: UploadRequest['file'],
  onProgress?: UploadRequest['onProgress'],
  signal?: AbortSignal,
  idempotencyKey?: string,
) =>
  uploadFile({
    path: `/submissions/attachments${query({ assignmentId })}`,
    file,
    onProgress,
    signal,
    idempotencyKey,
  }) as Promise<{ id: string }>;

const REFUSALS = new Map([
  ['assignment_closed', 'Zadanie jest już zamknięte.'],
  ['assignment_overdue', 'Termin minął, a nauczyciel nie przyjmuje spóźnionych oddań.'],
  ['attachments_not_supported', 'To zadanie nie przyjmuje plików.'],
  ['attachment_limit_exceeded', 'Przy tym zadaniu jest już za dużo plików.'],
  ['unsupported_file_type', 'Ten typ pliku nie jest obsługiwany.'],
  ['file_too_large', 'Plik jest za duży.'],
]);

/** Why a file was not sent. */
export function classifySubmissionUpload(failure: unknown, kind: StudentFileKind): UploadFailure {
  const code = problemCode(failure, REFUSALS) ?? '';
  const refusal = REFUSALS.get(code);
  if (refusal) return finalFailure(code === 'file_too_large' ? 'tooLarge' : 'rejected', refusal);
  // Here the assignment is missing; for messages the same status means the conversation.
  const isUnknownAssignment = statusOf(failure) === 404 && !refusalText(failure);
  if (isUnknownAssignment) return finalFailure('rejected', NOT_SENT);
  return classifyUploadError(failure, kind === 'IMAGE' ? 'IMAGE' : 'FILE');
}

/** "thumb" is the thumbnail of a picture. */
export const submissionAttachmentUrl = (submissionId: string, attachmentId: string, variant?: 'thumb') =>
  apiUrl(fillPath('/submissions/{submissionId}/attachments/{attachmentId}', { submissionId, attachmentId })) +
  query({ variant });

export const openableSubmissionFile = (
  submissionId: string,
  { id, fileName, contentType }: Pick<SubmittedFile, 'id' | 'fileName' | 'contentType'>,
): OpenableFile => ({
  attachmentId: id,
  url: submissionAttachmentUrl(submissionId, id),
  fileName,
  mimeType: contentType,
});
