// The files of messages at the service: where they go and are read, and the room that a school has for them.

import { useQuery } from '@tanstack/react-query';
import { apiUrl, appClient, call } from '#/api/client';
import { fillPath, query } from '#/api/requests/http';
import { uploadFile, type UploadRequest } from '#/api/upload';
import type { OpenableFile } from '#/files/open/open';
import type { MessageAttachment } from '../messages/types';

const ATTACHMENTS = '/conversations/{conversationId}/attachments';

/** Sent again under the same key, a file is stored once. */
export const uploadAttachment = (
  conversationId: string,
  upload: Pick<UploadRequest, 'file' | 'onProgress' | 'signal' | 'idempotencyKey'>,
) => uploadFile({ ...upload, path: fillPath(ATTACHMENTS, { conversationId }) }) as Promise<MessageAttachment>;

/** The address of a file; "thumb" gives the small form of a picture. */
export const attachmentUrl = (conversationId: string, attachmentId: string, variant?: 'thumb') =>
  apiUrl(fillPath(`${ATTACHMENTS}/{attachmentId}`, { conversationId, attachmentId })) + query({ variant });

/** For the app that opens such files. */
export const openableAttachment = (
  conversationId: string,
  { id, fileName, contentType }: MessageAttachment,
): OpenableFile => ({
  attachmentId: id,
  url: attachmentUrl(conversationId, id),
  fileName,
  mimeType: contentType,
});

type StorageUsage = { limitBytes?: number; usedBytes?: number };

const fetchStorageUsage = () => call<StorageUsage>(appClient().GET('/tenant/storage'));

/** Null when it can't be read: that needs no error message. */
export const useTenantUsage = (enabled: boolean) =>
  useQuery({
    queryKey: ['tenant-subscription-usage'],
    queryFn: () => fetchStorageUsage().catch(() => null),
    staleTime: 300_000,
    retry: false,
    enabled,
  });

/** Null when the school has no limit, or it isn't known. */
export function freeStorageBytes(usage: StorageUsage | null | undefined): number | null {
  const { limitBytes = 0, usedBytes } = usage ?? {};
  return limitBytes > 0 && usedBytes !== undefined ? Math.max(0, limitBytes - usedBytes) : null;
}
