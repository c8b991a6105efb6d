import { sizeOf } from '#/platform/files/local-files';
import type { DeviceFile } from '#/platform/files/pickers';
import { uuid } from '#/platform/uuid';
import { attachmentKind, extensionOf, resolveMimeType, type AttachmentKind } from '../mime';
import { hasEnding } from '../names/extension';
import { photoFileName } from '../names/made';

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
