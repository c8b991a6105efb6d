import { deleteLocalFile, sizeOf } from '#/platform/files/local-files';
import { withPicture, type Picture } from '#/platform/files/picture';
import { IMAGE_FORMAT_MIME, IMAGE_QUALITY, MAX_IMAGE_SIDE, planImagePreparation, preferOriginal } from './image-plan';
import { replaceExtension } from './names/extension';
import type { PickedFile } from './pick/picked-file';

/**
 * A picture is opened no larger than it may be sent. Where its source didn't tell its real size, one that fills this
 * limit counts as larger.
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
