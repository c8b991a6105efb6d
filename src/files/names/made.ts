// Names for what comes without one.

import { extensionOf } from '../mime';

const two = (part: number) => String(part).padStart(2, '0');

const dayOf = (time: Date) => `${time.getFullYear()}${two(time.getMonth() + 1)}${two(time.getDate())}`;

/** IMG_20250307_090503.jpg */
export function photoFileName(mimeType: string, time = new Date()): string {
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map(two).join('');
  return `IMG_${dayOf(time)}_${clock}.${extensionOf(mimeType) ?? 'jpg'}`;
}

/** nagranie-20250307-0905.m4a */
export const voiceFileName = (time = new Date()): string =>
  `nagranie-${dayOf(time)}-${two(time.getHours())}${two(time.getMinutes())}.m4a`;
