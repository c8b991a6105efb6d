// Pictures are made smaller before they are sent.

import { deleteLocalFile, sizeOf } from '#/platform/files/local-files';
import { withPicture, type Picture } from '#/platform/files/picture';
import { normalizeMime } from './mime';
import type { PickedFile } from './picked-file';

/** In pixels. */
export const MAX_IMAGE_SIDE = 2048;
const IMAGE_QUALITY = 0.85;

type ImageFormat = 'jpeg' | 'png' | 'webp';

const IMAGE_FORMAT_MIME: Record<ImageFormat, string> = {
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
};

type ImagePreparationPlan =
  | { kind: 'keep' }
  | { kind: 'encode'; format: ImageFormat; width: number; height: number; resized: boolean };

type Source = { mimeType: string; width: number; height: number; hasAlpha?: boolean };

export function fitWithin(width: number, height: number, maxSide = MAX_IMAGE_SIDE): { width: number; height: number } {
  const longer = Math.max(width, height);
  if (longer <= maxSide) return { width, height };
  const scaled = (side: number) => Math.max(1, Math.round((side * maxSide) / longer));
  return { width: scaled(width), height: scaled(height) };
}

const isHeic = (type: string) => type === 'image/heic' || type === 'image/heif';

export function planImagePreparation(
  { mimeType, width, height, hasAlpha }: Source,
  maxSide = MAX_IMAGE_SIDE,
): ImagePreparationPlan {
  const type = normalizeMime(mimeType);
  const target = fitWithin(width, height, maxSide);
  const resized = target.width !== width || target.height !== height;
  const encode = (format: ImageFormat) => ({ kind: 'encode', format, ...target, resized }) as const;

  if (type === 'image/jpeg' || isHeic(type)) return encode('jpeg');
  if (type !== 'image/png' && type !== 'image/webp') return { kind: 'keep' };
  if (hasAlpha === false) return encode('jpeg');
  if (hasAlpha || !resized) return { kind: 'keep' };
  return encode(type === 'image/png' ? 'png' : 'webp');
}

/** Whether to send the file as it was picked, because the new version is no smaller. */
export const preferOriginal = (mimeType: string, resized: boolean, pickedBytes: number, encodedBytes: number) =>
  !resized && !isHeic(normalizeMime(mimeType)) && pickedBytes > 0 && encodedBytes >= pickedBytes;

/** "skan.heic" becomes "skan.jpg". */
export function replaceExtension(name: string, format: ImageFormat): string {
  const dot = name.lastIndexOf('.');
  const base = dot > 0 ? name.slice(0, dot) : name;
  return `${base || 'zdjecie'}.${format === 'jpeg' ? 'jpg' : format}`;
}

/**
 * A picture is opened at no more than the size it may be sent in. If its real size is unknown, one that fills this
 * limit is assumed to be larger.
 */
function sizeOfSource(picked: PickedFile, { width, height }: Picture, maxSide: number) {
  if (picked.width && picked.height) return { width: picked.width, height: picked.height };
  const scale = Math.max(width, height) < maxSide ? 1 : 2;
  return { width: width * scale, height: height * scale };
}

/** Makes a picture small enough to send. Other files come back as they are. */
export async function prepareImage(
  picked: PickedFile,
  { maxSide = MAX_IMAGE_SIDE, quality = IMAGE_QUALITY } = {},
): Promise<PickedFile> {
  if (picked.kind !== 'IMAGE' || picked.mimeType === 'image/gif') return picked;
  return withPicture(picked.uri, maxSide, async (picture) => {
    const source = sizeOfSource(picked, picture, maxSide);
    const plan = planImagePreparation({ mimeType: picked.mimeType, ...source }, maxSide);
    const asPicked = { ...picked, width: picture.width, height: picture.height };
    if (plan.kind === 'keep') return asPicked;

    const { uri, ...size } = await picture.save(plan.format, plan.format === 'png' ? 1 : quality);
    const bytes = await sizeOf(uri);
    if (preferOriginal(picked.mimeType, plan.resized, picked.size, bytes)) {
      deleteLocalFile(uri);
      return asPicked;
    }
    return {
      ...picked,
      ...size,
      uri,
      name: replaceExtension(picked.name, plan.format),
      mimeType: IMAGE_FORMAT_MIME[plan.format],
      size: bytes,
    };
  });
}
