// The files of a message: which may go with it, and how they are shown.

import {
  attachmentKind,
  isAcceptedAttachmentType,
  MAX_FILE_BYTES,
  MAX_IMAGE_BYTES,
  resolveMimeType,
  type AttachmentKind,
} from '#/files/mime';
import { formatBytes, fileTypeLabel } from '#/files/texts';
import { plural } from '#/ui/dates';

/**
 * Binary megabyte, 1024 × 1024 bytes: the texts divide by it, so a limit of 10,485,760 bytes reads
 * as 10 MB.
 */
const MEGABYTE = 1_048_576;

/** Files of one message. */
export const MAX_ATTACHMENTS = 5;
/**
 * Holds for videos even when a caller passes a larger `maxFileBytes`; a smaller one still wins.
 */
const MAX_VIDEO_BYTES = 25 * MEGABYTE;

/**
 * `code` tells the cases apart in code, `message` is the finished Polish sentence.
 */
type AttachmentProblem = {
  code: 'UNSUPPORTED_TYPE' | 'EMPTY' | 'TOO_LARGE' | 'TOO_MANY';
  message: string;
};

/**
 * The type may come under either name: `mimeType` wins, and `type` is used when it is undefined. A
 * browser `File` fits as it is.
 */
type Candidate = { name: string; size: number; mimeType?: string; type?: string };

/**
 * Multiplying by 10 before rounding and dividing after keeps one decimal: 4.77 becomes 47.7, 48,
 * then 4,8. A whole number shows no decimal.
 */
const limitText = (bytes: number) => `${String(Math.round((bytes / MEGABYTE) * 10) / 10).replace('.', ',')} MB`;

/**
 * Returns the first problem in the order type, emptiness, size, or null when the file may go. The
 * number of files is not looked at here; `takeWithinLimit` does that.
 */
export function validateAttachment(
  { name, size, type, mimeType = type }: Candidate,
  { maxImageBytes = MAX_IMAGE_BYTES, maxFileBytes = MAX_FILE_BYTES } = {},
): AttachmentProblem | null {
  if (!isAcceptedAttachmentType(name, mimeType))
    return { code: 'UNSUPPORTED_TYPE', message: 'Ten typ pliku nie jest obsługiwany.' };
  // Written as a negation so that NaN is refused along with zero and negative sizes.
  if (!(size > 0)) return { code: 'EMPTY', message: 'Plik jest pusty.' };
  const resolved = resolveMimeType(name, mimeType);
  const isImage = attachmentKind(resolved) === 'IMAGE';
  const isVideo = resolved.startsWith('video/');
  // Pictures have their own limit, which `maxFileBytes` does not touch.
  const limit = isImage ? maxImageBytes : isVideo ? Math.min(maxFileBytes, MAX_VIDEO_BYTES) : maxFileBytes;
  if (size <= limit) return null;
  const what = isImage ? 'Zdjęcie jest za duże' : 'Plik jest za duży';
  return { code: 'TOO_LARGE', message: `${what}. Limit to ${limitText(limit)}.` };
}

export const tooManyText = (limit: number): string => `Możesz dołączyć najwyżej ${limit} plików.`;

/** Takes as many of the picked files as still fit. */
export function takeWithinLimit<T>(
  attached: number,
  picked: readonly T[],
  limit = MAX_ATTACHMENTS,
): { accepted: T[]; dropped: number; error: AttachmentProblem | null } {
  // Without the clamp, 7 attached of 5 would give `slice(0, -2)`, which accepts all but the last
  // two picked files instead of none.
  const accepted = picked.slice(0, Math.max(0, limit - attached));
  const dropped = picked.length - accepted.length;
  return { accepted, dropped, error: dropped > 0 ? { code: 'TOO_MANY', message: tooManyText(limit) } : null };
}

type Attachment = { kind: AttachmentKind; expired?: boolean };

/** PDF · 1,5 MB */
export const fileMeta = (file: { fileName: string; contentType?: string | null; sizeBytes: number }): string =>
  `${fileTypeLabel(file.fileName, file.contentType)} · ${formatBytes(file.sizeBytes)}`;

/** Pictures for the grid, and all else as cards: a picture that the service has deleted, too. */
export function groupAttachments<T extends Attachment>(attachments: readonly T[] | null | undefined) {
  // Both lists use this one test, once as it is and once negated, so each attachment lands in
  // exactly one of them and keeps its order.
  const isShown = ({ kind, expired }: T) => kind === 'IMAGE' && !expired;
  const all = attachments ?? [];
  return { images: all.filter(isShown), cards: all.filter((one) => !isShown(one)) };
}

/** 2 zdjęcia, 1 plik */
export function attachmentSummary(attachments: readonly Pick<Attachment, 'kind'>[] | null | undefined): string {
  const all = attachments ?? [];
  // Counts by kind alone, so an expired picture is still a picture here although
  // `groupAttachments` puts it among the cards. A count of zero leaves its part out, and no
  // attachments give an empty string.
  const images = all.filter(({ kind }) => kind === 'IMAGE').length;
  const files = all.length - images;
  return [
    images > 0 && plural(images, 'zdjęcie', 'zdjęcia', 'zdjęć'),
    files > 0 && plural(files, 'plik', 'pliki', 'plików'),
  ]
    .filter(Boolean)
    .join(', ');
}
