// How a picture is made smaller before it is sent.

import { normalizeMime } from './mime';

/** In pixels. */
export const MAX_IMAGE_SIDE = 2048;
export const IMAGE_QUALITY = 0.85;

type ImageFormat = 'jpeg' | 'png' | 'webp';

export const IMAGE_FORMAT_MIME: Record<ImageFormat, string> = {
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
};

type ImagePreparationPlan =
  | { kind: 'keep' }
  | { kind: 'encode'; format: ImageFormat; width: number; height: number; resized: boolean };

type Picture = { mimeType: string; width: number; height: number; hasAlpha?: boolean };

export function fitWithin(width: number, height: number, maxSide = MAX_IMAGE_SIDE): { width: number; height: number } {
  const longer = Math.max(width, height);
  if (longer <= maxSide) return { width, height };
  const scaled = (side: number) => Math.max(1, Math.round((side * maxSide) / longer));
  return { width: scaled(width), height: scaled(height) };
}

const isHeic = (type: string) => type === 'image/heic' || type === 'image/heif';

export function planImagePreparation(
  { mimeType, width, height, hasAlpha }: Picture,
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

/** Whether the file as it was picked serves better than its new version, which is no smaller. */
export const preferOriginal = (mimeType: string, resized: boolean, pickedBytes: number, encodedBytes: number) =>
  !resized && !isHeic(normalizeMime(mimeType)) && pickedBytes > 0 && encodedBytes >= pickedBytes;
