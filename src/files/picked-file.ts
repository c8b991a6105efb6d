import { sizeOf } from '#/platform/files/local-files';
import type { DeviceFile } from '#/platform/files/pickers';
import { uuid } from '#/platform/uuid';
import { attachmentKind, extensionOf, resolveMimeType, hasEnding, type AttachmentKind } from './mime';

/** A chosen file, before anything was done with it. */
export type PickedFile = {
  localId: string;
  uri: string;
  name: string;
  mimeType: string;
  /** In bytes; 0 when the file can't be read. */
  size: number;
  kind: AttachmentKind;
  /** In pixels, where the source knows them. */
  width?: number;
  height?: number;
};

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

/** What comes from a cloud drive is often called "Praca domowa", though its type is known. */
function withEnding(name: string, declared: string | undefined): string {
  const extension = declared && !hasEnding(name) && extensionOf(declared);
  return extension ? `${name}.${extension}` : name;
}

export async function toPickedFile({ uri, name, mimeType, size, width, height }: DeviceFile): Promise<PickedFile> {
  const named = name
    ? withEnding(name, mimeType)
    : photoFileName(mimeType ? resolveMimeType('', mimeType) : 'image/jpeg');
  const type = resolveMimeType(named, mimeType);
  return {
    localId: uuid(),
    uri,
    name: named,
    mimeType: type,
    size: size ?? (await sizeOf(uri)),
    kind: attachmentKind(type),
    ...(width && height && { width, height }),
  };
}
