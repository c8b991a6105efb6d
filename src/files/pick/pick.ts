import { askForCamera, chooseDocuments, chooseImages, takePhoto } from '#/platform/files/pickers';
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

export type PickSource = 'camera' | 'library' | 'document';

async function open(source: PickSource, room: number, scope: string): Promise<PickedFile[]> {
  if (source === 'camera') {
    const photo = await withCameraMarker(scope, pickFromCamera);
    return photo ? [photo] : [];
  }
  const chosen = await (source === 'library' ? chooseImages : chooseDocuments)(room);
  return Promise.all(chosen.map(toPickedFile));
}

/** A slow phone takes its time to show a picker, and people tap again. */
const PICKER_OPENS_MS = 1000;
let openedAt = -Infinity;

/**
 * All that was chosen: few pickers keep to the room there is, and the form tells what it left out. The scope names the
 * form to which a photo belongs if the system ends the app meanwhile.
 */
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
