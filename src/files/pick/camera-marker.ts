// The camera takes so much memory that a phone may end the app behind it. The marker says which form asked for the
// photo, so that the photo still gets there.

import { deletePicked, photoFromBeforeRestart } from '#/platform/files/pickers';
import { storage } from '#/platform/storage/storage';
import { toPickedFile, type PickedFile } from './picked-file';

/** `at` is the time of the launch, in milliseconds. */
type CameraMarker = { scope: string; at: number };

const KEY = 'pelvan.pendingCamera';
export const PENDING_CAMERA_TTL_MS = 3_600_000;

const ignore = () => {};

let isCameraOpen = false;

export async function withCameraMarker<T>(scope: string, launch: () => Promise<T>): Promise<T> {
  isCameraOpen = true;
  try {
    // A full storage must cost nobody the photo.
    await storage.set(KEY, JSON.stringify({ scope, at: Date.now() } satisfies CameraMarker)).catch(ignore);
    return await launch();
  } finally {
    isCameraOpen = false;
    await storage.remove(KEY).catch(ignore);
  }
}

function parseCameraMarker(text: string | null | undefined): CameraMarker | null {
  try {
    const { scope, at } = JSON.parse(text || '{}') as Partial<CameraMarker>;
    return typeof scope === 'string' && typeof at === 'number' ? { scope, at } : null;
  } catch {
    return null;
  }
}

export function decideCameraRestore(
  text: string | null | undefined,
  scope: string,
  now: number,
): 'none' | 'expired' | 'other' | 'restore' {
  const marker = parseCameraMarker(text);
  if (!marker) return 'none';
  if (now - marker.at > PENDING_CAMERA_TTL_MS) return 'expired';
  return marker.scope === scope ? 'restore' : 'other';
}

/** Also the photo that still waits: the next person who opens that form must not find it there. */
export async function forgetPickedFiles(): Promise<void> {
  await Promise.all([storage.remove(KEY), deletePicked()]);
}

const takePendingCameraResult = async (openedAt: number): Promise<PickedFile[]> =>
  Promise.all((await photoFromBeforeRestart(openedAt)).map(toPickedFile));

/** The photo that this form asked for before the app was ended. Never fails. */
export async function takeRecoveredPhotos(scope: string): Promise<PickedFile[]> {
  if (isCameraOpen) return [];
  try {
    const text = await storage.get(KEY);
    const decision = decideCameraRestore(text, scope, Date.now());
    if (decision === 'expired' || decision === 'restore') await storage.remove(KEY);
    const marker = parseCameraMarker(text);
    return marker && decision === 'restore' ? await takePendingCameraResult(marker.at) : [];
  } catch {
    return [];
  }
}
