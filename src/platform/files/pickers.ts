// The device's own ways to choose a file. A browser has them too, and the packages know both.

import { getDocumentAsync } from 'expo-document-picker';
import {
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import { uuid } from '../uuid';
import { STAGED_FILES } from './file-name';
import { cache } from './folders';

/** What the device tells of a chosen file. It leaves out what it doesn't know. */
export type DeviceFile = {
  uri: string;
  name?: string | null;
  mimeType?: string;
  size?: number;
  width?: number;
  height?: number;
};

/** A browser may say nothing when its picker is closed. */
export const pickersAnswer = Platform.OS !== 'web';

const PHOTOS = { mediaTypes: ['images'], quality: 1, exif: false } satisfies ImagePickerOptions;

const toFile = ({ uri, fileName, mimeType, fileSize, width, height }: ImagePickerAsset): DeviceFile => ({
  uri,
  name: fileName,
  mimeType,
  size: fileSize,
  width,
  height,
});

export const askForCamera = async (): Promise<boolean> => (await requestCameraPermissionsAsync()).granted;

export async function takePhoto(): Promise<DeviceFile[]> {
  const { assets } = await launchCameraAsync(PHOTOS);
  return (assets ?? []).slice(0, 1).map(toFile);
}

/** In the order in which they were chosen. */
export async function chooseImages(max: number): Promise<DeviceFile[]> {
  const { assets } = await launchImageLibraryAsync({
    ...PHOTOS,
    allowsMultipleSelection: max > 1,
    selectionLimit: max,
    orderedSelection: true,
  });
  return (assets ?? []).map(toFile);
}

const PHOTOS_TAKEN = 'ImagePicker';
const DOCUMENTS = 'DocumentPicker';

/**
 * The files are copied first: what another app lends may be gone before it is sent. The package would copy them on the
 * main thread, and a large file from a cloud would freeze the app.
 */
export async function chooseDocuments(max: number): Promise<DeviceFile[]> {
  const { assets } = await getDocumentAsync({ type: '*/*', multiple: max > 1, copyToCacheDirectory: false });
  if (!assets || Platform.OS === 'web') return assets ?? [];
  return Promise.all(assets.map(async (file) => ({ ...file, uri: await cache.keep([DOCUMENTS, uuid()], file.uri) })));
}

/**
 * The photo of a camera that was opened at that time, and during which the system ended the app. The package tells of
 * it only if Android had taken leave of the app first. Mostly it just ends it, and the photo lies where the camera
 * wrote it.
 */
export async function photoFromBeforeRestart(openedAt: number): Promise<DeviceFile[]> {
  const result = await getPendingResultAsync();
  if (result && 'assets' in result && result.assets)
    return result.assets.filter(({ type }) => type !== 'video').map(toFile);
  const photo = await cache.newest([PHOTOS_TAKEN], openedAt);
  return photo ? [photo] : [];
}

/**
 * Where the packages put their copies: of photos and documents, of pictures made smaller, and recordings. The last
 * holds those of uploads that ended with the app.
 */
const COPIES = [PHOTOS_TAKEN, DOCUMENTS, 'ImageManipulator', 'Audio', STAGED_FILES];

/** Deletes all that was ever chosen, taken or recorded, also a photo from before a restart. */
export async function deletePicked(): Promise<void> {
  await getPendingResultAsync().catch(() => null);
  for (const folder of COPIES) await cache.remove([folder]);
}
