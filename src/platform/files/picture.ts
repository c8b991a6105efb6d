import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

export type Picture = {
  width: number;
  height: number;
  /** Writes it to a new file. */
  save: (format: 'jpeg' | 'png' | 'webp', quality: number) => Promise<{ uri: string; width: number; height: number }>;
};

const FORMATS = { jpeg: SaveFormat.JPEG, png: SaveFormat.PNG, webp: SaveFormat.WEBP };

/**
 * Opens a picture, no larger than asked: the whole photo of a good camera doesn't fit into the memory of a cheap phone.
 * It is open only while `work` runs.
 */
export async function withPicture<T>(uri: string, maxSide: number, work: (picture: Picture) => Promise<T>): Promise<T> {
  const context = ImageManipulator.manipulate(uri, { maxWidth: maxSide, maxHeight: maxSide });
  try {
    const image = await context.renderAsync();
    try {
      return await work({
        width: image.width,
        height: image.height,
        save: (format, quality) => image.saveAsync({ format: FORMATS[format], compress: quality }),
      });
    } finally {
      image.release();
    }
  } finally {
    context.release();
  }
}
