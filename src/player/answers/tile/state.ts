/** What a tile tells of its answer. */
export type AnswerTileState = 'idle' | 'selected' | 'correct' | 'near' | 'wrong' | 'dim';

/** `right` is left out where nothing is known of the right answer: then what was chosen stays chosen. */
export function tileState(chosen: boolean, graded: boolean, right?: boolean): AnswerTileState {
  if (graded && right) return 'correct';
  if (!chosen) return graded ? 'dim' : 'idle';
  return graded && right === false ? 'wrong' : 'selected';
}

const VERDICTS: Partial<Record<AnswerTileState, string>> = { correct: ', dobrze', wrong: ', źle' };

/** How a screen reader ends the name of an element that was marked. */
export const verdictOf = (state: AnswerTileState) => VERDICTS[state] ?? '';
