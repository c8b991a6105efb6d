import { askForCamera, chooseDocuments, chooseImages, takePhoto } from '#/platform/files/pickers';
import { MAX_ATTACHMENTS } from '../attachments/limits';
import { withCameraMarker } from './camera-marker';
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

export async function pickFromLibrary({ multiple = false, max = MAX_ATTACHMENTS } = {}): Promise<PickedFile[]> {
  if (max < 1) return [];
  const limit = multiple ? max : 1;
  // Some phones don't know the limit and let one choose more.
  const chosen = (await chooseImages(limit)).slice(0, limit);
  return Promise.all(chosen.map(toPickedFile));
}

async function pickDocument({ max = MAX_ATTACHMENTS } = {}): Promise<PickedFile[]> {
  if (max < 1) return [];
  const chosen = (await chooseDocuments(max)).slice(0, max);
  return Promise.all(chosen.map(toPickedFile));
}

export type PickSource = 'camera' | 'library' | 'document';

async function open(source: PickSource, room: number, scope: string): Promise<PickedFile[]> {
  if (source === 'library') return pickFromLibrary({ multiple: true, max: room });
  if (source === 'document') return pickDocument({ max: room });
  const photo = await withCameraMarker(scope, pickFromCamera);
  return photo ? [photo] : [];
}

/** A slow phone takes its time to show a picker, and people tap again. */
const PICKER_OPENS_MS = 1000;
let openedAt = -Infinity;

/** Up to `room` files. The scope names the form to which a photo belongs if the system ends the app meanwhile. */
export async function pickFrom(source: PickSource, room: number, scope: string): Promise<PickedFile[]> {
  if (Date.now() - openedAt < PICKER_OPENS_MS) return [];
  openedAt = Date.now();
  try {
    return await open(source, room, scope);
  } finally {
    openedAt = -Infinity;
  }
}

/** What a form says of its files. With the action "settings" it offers the way to the phone's settings. */
export type FileNotice = { text: string; action?: 'settings' };

export const pickFailure = (failure: unknown): FileNotice =>
  failure instanceof AttachmentPickError && failure.code === 'PERMISSION_DENIED'
    ? { text: failure.message, action: 'settings' }
    : { text: 'Nie udało się dodać pliku. Spróbuj ponownie.' };
