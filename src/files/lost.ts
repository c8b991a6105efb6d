// Typed text outlives the app, the files beside it don't: whoever is about to send the text must know.

import { unsent } from '#/api/unsent';

export const FILES_LOST = 'Załączniki przepadły, gdy aplikacja się zamknęła. Dodaj je jeszcze raz.';

const noteOf = (place: string) => `${place}/files`;

/** Remembers on the device that there are files beside the text of this place, or that there are none any more. */
export function noteFiles(place: string, areAny: boolean) {
  const note = noteOf(place);
  if (!areAny) unsent.remove(note);
  else if (!unsent.get(note)) unsent.set(note, true);
}

/** Calls `tell` if there were files here when the app ended. The device may still be asked for that. */
export function onFilesLost(place: string, areHere: () => boolean, tell: () => void) {
  const look = () => {
    if (areHere() || !unsent.get(noteOf(place))) return;
    unsent.remove(noteOf(place));
    tell();
  };
  look();
  unsent.onRestored(look);
}
