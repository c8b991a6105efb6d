// Files picked on the device, and photos taken with the camera.

import { currentStay } from '#/api/stay';
import type { Store } from '#/api/store';
import { onBackground, onForeground } from '#/platform/app-state';
import { deleteLocalFile } from '#/platform/files/local-files';
import {
  askForCamera,
  chooseDocuments,
  chooseImages,
  takePhoto,
  deletePicked,
  photoFromBeforeRestart,
  pickersAnswer,
} from '#/platform/files/pickers';
import { storage } from '#/platform/storage/storage';
import { toPickedFile, type PickedFile } from './picked-file';

class AttachmentPickError extends Error {
  override readonly name = 'AttachmentPickError';
  readonly code: string;

  constructor(code: string, message: string) {
    super(message);
    this.code = code;
  }
}

/** Null when no photo was taken. */
export async function pickFromCamera(): Promise<PickedFile | null> {
  if (!(await askForCamera()))
    throw new AttachmentPickError('PERMISSION_DENIED', 'Brak dostępu do aparatu. Włącz go w ustawieniach telefonu.');
  const [photo] = await takePhoto();
  return photo ? toPickedFile(photo) : null;
}

const pickFromLibrary = async (room: number): Promise<PickedFile[]> =>
  Promise.all((await chooseImages(room)).map(toPickedFile));

const pickDocument = async (room: number): Promise<PickedFile[]> =>
  Promise.all((await chooseDocuments(room)).map(toPickedFile));

export type PickSource = 'camera' | 'library' | 'document';

async function open(source: PickSource, room: number, scope: string): Promise<PickedFile[]> {
  if (source === 'camera') {
    const photo = await withCameraMarker(scope, pickFromCamera);
    return photo ? [photo] : [];
  }
  return source === 'library' ? pickFromLibrary(room) : pickDocument(room);
}

/** What was asked for and isn't there yet: Android's gallery closes first, and copies the photos after that. */
export type PendingPick = { source: PickSource; scope: string };
type Picks = Store<readonly PendingPick[]>;

/** For so long a form waits for its files once the app is back. */
const COPIED_WITHIN_MS = 60_000;

/** Gives what ends the waiting. */
function waitFor(pick: PendingPick, picks: Picks): () => void {
  if (!pickersAnswer) return () => {};
  const end = () => picks.set((now) => now.filter((one) => one !== pick));
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stopTimer = () => clearTimeout(timer);
  const ends = [
    onForeground(() => (timer = setTimeout(end, COPIED_WITHIN_MS))),
    onBackground(stopTimer),
    stopTimer,
    end,
  ];
  picks.set((now) => [...now, pick]);
  return () => ends.forEach((one) => one());
}

/** Slow phones take a moment to show a picker, and people tap again. */
const PICKER_OPENS_MS = 1000;
let openedAt = -Infinity;

/**
 * Returns everything that was chosen: few pickers respect the limit, and the form says what it left out. `scope` names
 * the form that gets the photo if the system ends the app in the meantime. Until the files are there, `picks` has it.
 */
export async function pickFrom(source: PickSource, room: number, scope: string, picks: Picks): Promise<PickedFile[]> {
  if (Date.now() - openedAt < PICKER_OPENS_MS) return [];
  openedAt = Date.now();
  const endWaiting = waitFor({ source, scope }, picks);
  const stay = currentStay();
  try {
    const picked = await open(source, room, scope);
    if (!stay.aborted) return picked;
    // Copied only after the person has left, they are nobody's any more.
    picked.forEach(({ uri }) => deleteLocalFile(uri));
    return [];
  } finally {
    openedAt = -Infinity;
    endWaiting();
  }
}

/** A message about a form's files. The action "settings" adds a button that opens the phone's settings. */
export type FileNotice = { text: string; action?: 'settings' };

export const pickFailure = (failure: unknown): FileNotice =>
  failure instanceof AttachmentPickError && failure.code === 'PERMISSION_DENIED'
    ? { text: failure.message, action: 'settings' }
    : { text: 'Nie udało się dodać pliku. Spróbuj ponownie.' };

/**
 * The camera needs so much memory that a phone may end the app behind it. The marker remembers which form asked for the
 * photo, so that the photo still gets there. `at` is when the camera was opened, in milliseconds.
 */
type CameraMarker = { scope: string; at: number };

const KEY = 'pelvan.pendingCamera';
export const PENDING_CAMERA_TTL_MS = 3_600_000;

const ignore = () => {};

let isCameraOpen = false;

export async function withCameraMarker<T>(scope: string, launch: () => Promise<T>): Promise<T> {
  isCameraOpen = true;
  try {
    // Nobody should lose their photo because the storage is full.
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

/** Includes a photo that is still waiting: the next person to open that form must not find it there. */
export async function forgetPickedFiles(): Promise<void> {
  await Promise.all([storage.remove(KEY), deletePicked()]);
}

const takePendingCameraResult = async (launchedAt: number): Promise<PickedFile[]> =>
  Promise.all((await photoFromBeforeRestart(launchedAt)).map(toPickedFile));

/** The photo this form had asked for when the system ended the app. Never fails. */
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
