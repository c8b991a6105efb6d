/**
 * The block at which each note was left, so that it opens there again. It is forgotten with the app, and with the stay.
 */
const places = new Map<string, number>();

export const placeIn = (noteId: string) => places.get(noteId) ?? 0;
export const keepPlace = (noteId: string, block: number) => void places.set(noteId, block);
export const forgetPlaces = () => places.clear();
