import { apiUrl } from '#/api/client';
import { fillPath, query } from '#/api/requests/http';
import { uploadFile, type UploadRequest } from '#/api/upload';
import type { MessageAttachment } from '../messages/types';

const ATTACHMENTS = '/conversations/{conversationId}/attachments';

/** Sent again under the same key, a file is stored once. */
export const uploadAttachment = (
  conversationId: string,
  upload: Pick<UploadRequest, 'file' | 'onProgress' | 'signal' | 'idempotencyKey'>,
) => uploadFile({ ...upload, path: fillPath(ATTACHMENTS, { conversationId }) }) as Promise<MessageAttachment>;

/** Where a file is read with the person's rights; "thumb" is the small form of a picture. */
export const attachmentUrl = (conversationId: string, attachmentId: string, variant?: 'thumb') =>
  apiUrl(fillPath(`${ATTACHMENTS}/{attachmentId}`, { conversationId, attachmentId })) + query({ variant });
