// How the files of a message are told and shown.

import { plural } from '#/ui/dates';
import type { AttachmentKind } from '../mime';
import { formatBytes } from '../size';
import { fileTypeLabel } from '../type-label';

type Attachment = { kind: AttachmentKind; expired?: boolean };

/** PDF · 1,5 MB */
export const fileMeta = (file: { fileName: string; contentType?: string | null; sizeBytes: number }): string =>
  `${fileTypeLabel(file.fileName, file.contentType)} · ${formatBytes(file.sizeBytes)}`;

/** Pictures for the grid, and all else as cards: a picture that the service has deleted, too. */
export function groupAttachments<T extends Attachment>(attachments: readonly T[] | null | undefined) {
  const isShown = ({ kind, expired }: T) => kind === 'IMAGE' && !expired;
  const all = attachments ?? [];
  return { images: all.filter(isShown), cards: all.filter((one) => !isShown(one)) };
}

/** 2 zdjęcia, 1 plik */
export function attachmentSummary(attachments: readonly Pick<Attachment, 'kind'>[] | null | undefined): string {
  const all = attachments ?? [];
  const images = all.filter(({ kind }) => kind === 'IMAGE').length;
  const files = all.length - images;
  return [
    images > 0 && plural(images, 'zdjęcie', 'zdjęcia', 'zdjęć'),
    files > 0 && plural(files, 'plik', 'pliki', 'plików'),
  ]
    .filter(Boolean)
    .join(', ');
}
