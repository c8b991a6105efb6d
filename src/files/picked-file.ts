import { sizeOf } from '#/platform/files/local-files';
import type { DeviceFile } from '#/platform/files/pickers';
import { uuid } from '#/platform/uuid';
import { isoDate } from '#/ui/dates';
import {
  attachmentKind,
  extensionOf,
  hasEnding,
  hasKnownEnding,
  normalizeMime,
  resolveMimeType,
  type AttachmentKind,
} from './mime';

/** A file as it was chosen. */
export type PickedFile = {
  localId: string;
  uri: string;
  name: string;
  mimeType: string;
  /** In bytes; 0 when the file can't be read. */
  size: number;
  kind: AttachmentKind;
  /** In pixels, if known. */
  width?: number;
  height?: number;
};

const dayOf = (time: Date) => isoDate(time).replaceAll('-', '');
const clockOf = (time: Date) => time.toTimeString().slice(0, 8).replaceAll(':', '');

/** IMG_20250307_090503.jpg */
export const photoFileName = (mimeType: string, time = new Date()): string =>
  `IMG_${dayOf(time)}_${clockOf(time)}.${extensionOf(mimeType) ?? 'jpg'}`;

/** nagranie-20250307-0905.m4a */
export const voiceFileName = (time = new Date()): string => `nagranie-${dayOf(time)}-${clockOf(time).slice(0, 4)}.m4a`;

/** Files of many kinds are texts or archives inside: "Zadanie.java", "wykres.ggb". */
const CONTAINERS = ['text/plain', 'application/zip'];

/** Files from a cloud drive often have no extension ("Praca domowa", "zad.3b"), though their type is known. */
function withEnding(name: string, declared = ''): string {
  const isNamed = hasKnownEnding(name) || (hasEnding(name) && CONTAINERS.includes(normalizeMime(declared)));
  const extension = isNamed ? undefined : extensionOf(declared);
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
