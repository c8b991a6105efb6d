import { Image } from 'expo-image';

/** Forgets every picture that was loaded. Never fails. */
export async function clearImageCaches(): Promise<void> {
  await Promise.allSettled([Image.clearMemoryCache(), Image.clearDiskCache()]);
}
