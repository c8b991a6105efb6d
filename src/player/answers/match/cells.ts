import type { CorrectAnswer, ItemView } from '#/learning/sessions/types';
import type { AnswerTileState } from '../tile/state';
import { leftPartners, pairIndex, partnerOf } from './pairs';
import type { Matching, Side } from './tap';

export type MatchCell = {
  text: string;
  state: AnswerTileState;
  /** The number of its pair, from 0, or -1. */
  pair: number;
  /** The partner that it should have had. */
  fix: string | null;
};

type Shown = Matching & { graded: boolean; correct?: CorrectAnswer };

/** The two columns, each element with its pair and its mark. */
export function matchCells(view: ItemView, { pairs, pick, graded, correct }: Shown): Record<Side, MatchCell[]> {
  const { left: lefts = [], right: rights = [] } = view;
  const known = correct?.pairs;

  const stateOf = (side: Side, place: number, left: string | null): AnswerTileState => {
    if (!graded) return pick?.side === side && pick.place === place ? 'selected' : 'idle';
    if (left === null) return side === 'left' && known ? 'wrong' : 'dim';
    if (!known) return 'selected';
    return partnerOf(known, left) === partnerOf(pairs, left) ? 'correct' : 'wrong';
  };
  const cells = (side: Side, texts: readonly string[], partners: readonly (string | null)[]) =>
    texts.map((text, index): MatchCell => {
      const left = partners[index] ?? null;
      const state = stateOf(side, index, left);
      const fix = side === 'left' && state === 'wrong' && known ? partnerOf(known, text) : null;
      return { text, state, pair: left === null ? -1 : pairIndex(lefts, pairs, left), fix };
    });

  return {
    left: cells(
      'left',
      lefts,
      lefts.map((left) => (partnerOf(pairs, left) === null ? null : left)),
    ),
    right: cells('right', rights, leftPartners(lefts, rights, pairs)),
  };
}
