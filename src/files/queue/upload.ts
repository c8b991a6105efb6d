import { ApiError, isRecord } from '#/api/problems';
import type { UploadProgress, UploadRequest } from '#/api/upload';

/** A reply that names no file would let the work go in without it. */
const hasId = (reply: unknown): boolean => isRecord(reply) && typeof reply.id === 'string' && reply.id !== '';

/**
 * Sends one file. `report` hears of each whole percent, as a fraction: nobody sees less, and every change is drawn.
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
