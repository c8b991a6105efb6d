// One file on its way to the service.

import { newIdempotencyKey } from '#/api/client';
import { ApiError, isRecord } from '#/api/problems';
import type { UploadProgress, UploadRequest } from '#/api/upload';
import type { UploadFailure } from './failures';
import type { PickedFile } from './picked-file';

export type QueuedFile = {
  localId: string;
  /** What is uploaded; for a picture, its smaller version. */
  uri: string;
  name: string;
  mimeType: string;
  /** In bytes. */
  size: number;
  status: 'preparing' | 'uploading' | 'done' | 'error';
  /** From 0 to 1. */
  progress: number;
  /** The same for every attempt, so that a file is stored only once even if the reply was lost. */
  uploadKey: string;
  /** While the status is "error". */
  failure?: UploadFailure;
};

/** A file that was just added. */
export const newQueuedFile = (
  { localId, uri, name, mimeType, size }: PickedFile,
  uploadKey = newIdempotencyKey(),
): QueuedFile => ({
  localId,
  uri,
  name,
  mimeType,
  size,
  status: 'preparing',
  progress: 0,
  uploadKey,
});

export const isFileBusy = ({ status }: Pick<QueuedFile, 'status'>): boolean =>
  status === 'preparing' || status === 'uploading';

export const percentOf = ({ progress }: Pick<QueuedFile, 'progress'>): number => Math.round(progress * 100);

/** Without an id, the form would be handed in without its file. */
const hasId = (reply: unknown): boolean => isRecord(reply) && typeof reply.id === 'string' && reply.id !== '';

/**
 * Sends one file. `report` is called once per whole percent, with a fraction: smaller steps would only cost redraws.
 */
export async function uploadWith<Reply>(
  send: (onProgress: NonNullable<UploadRequest['onProgress']>) => Promise<Reply>,
  report: (fraction: number) => void,
): Promise<Reply> {
  let percent = 0;
  const reply = await send(({ fraction }: UploadProgress) => {
    const now = Math.floor(fraction * 100);
    if (now !== percent) report(fraction);
    percent = now;
  });
  if (!hasId(reply)) throw new ApiError('The reply names no file.', 200, reply);
  return reply;
}
