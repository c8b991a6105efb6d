// Where the files of homework go, and where they are read.

import { apiUrl } from '#/api/client';
import { fillPath, query } from '#/api/requests/http';
import { uploadFile, type UploadRequest } from '#/api/upload';
import type { OpenableFile } from '../open/open-attachment';

export type SubmittedFile = {
  id: string;
  fileName: string;
  /** "IMAGE", "AUDIO" or another. */
  kind: string;
  contentType: string;
  sizeBytes: number;
  hasThumb: boolean;
  note: string | null;
  /** The service no longer keeps it. */
  gone: boolean;
};

type SubmissionUpload = Pick<UploadRequest, 'file' | 'onProgress' | 'signal' | 'idempotencyKey'>;

/** Sent again under the same key, a file is stored once. A report that belongs to no task has no assignment. */
export const uploadSubmissionFile = (assignmentId: string, upload: SubmissionUpload) =>
  uploadFile({ ...upload, path: `/submissions/attachments${query({ assignmentId })}` }) as Promise<{ id: string }>;

/** "thumb" is the small form of a picture. */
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
