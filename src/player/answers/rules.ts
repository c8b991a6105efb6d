// What is known of the parts of a response: which of a pool are used, and how each is marked.

import { toggled } from '#/ui/toggled';

export const toggleOption = (ids: readonly string[] | undefined, id: string) => toggled(ids ?? [], id);

/** Whether one more such piece can be taken. */
export const isLeft = (pool: readonly string[], used: readonly string[], piece: string) =>
  pool.filter((one) => one === piece).length > used.filter((one) => one === piece).length;

/** Which pieces of a pool stand in the response. Equal pieces are taken in the order of the pool. */
export function usedFlags(pool: readonly string[], used: readonly string[]): boolean[] {
  const left = used.filter(Boolean);
  return pool.map((piece) => {
    const place = left.indexOf(piece);
    if (place >= 0) left.splice(place, 1);
    return place >= 0;
  });
}

/** How a tile is marked. */
export type AnswerTileState = 'idle' | 'selected' | 'correct' | 'near' | 'wrong' | 'dim';

/** `right` is left out where nothing is known of the right answer: then what was chosen stays chosen. */
export function tileState(chosen: boolean, graded: boolean, right?: boolean): AnswerTileState {
  if (graded && right) return 'correct';
  if (!chosen) return graded ? 'dim' : 'idle';
  return graded && right === false ? 'wrong' : 'selected';
}

const SPOKEN: Partial<Record<AnswerTileState, string>> = { correct: ', dobrze', wrong: ', źle' };

/** How a screen reader ends the name of an element that was marked. */
export const spokenMark = (state: AnswerTileState) => SPOKEN[state] ?? '';
