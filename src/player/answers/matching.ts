// Pairs go from a left text to a right one. Left texts differ from each other; right ones may repeat.

import type { CorrectAnswer, ItemView } from '#/learning/sessions/types';
import type { AnswerTileState } from './rules';

export type Pairs = Record<string, string>;

const has = (pairs: Pairs, left: string) => Object.hasOwn(pairs, left);

/** The right element of each left one. */
const partnerOf = (pairs: Pairs, left: string): string | null => (has(pairs, left) ? (pairs[left] ?? null) : null);

export const unpair = (pairs: Pairs, left: string): Pairs =>
  Object.fromEntries(Object.entries(pairs).filter(([one]) => one !== left));

/** Which number the pair of a left element has: pairs are counted down the left column. */
export const pairIndex = (lefts: readonly string[], pairs: Pairs, left: string) =>
  lefts.filter((one) => has(pairs, one)).indexOf(left);

/** The left element that each right one is paired with. Equal right texts get theirs in order. */
export function leftPartners(lefts: readonly string[], rights: readonly string[], pairs: Pairs): (string | null)[] {
  const free = lefts.filter((left) => has(pairs, left));
  return rights.map((right) => {
    const place = free.findIndex((left) => pairs[left] === right);
    return place < 0 ? null : (free.splice(place, 1)[0] ?? null);
  });
}

/** Joins two elements. A right text may be used as often as it stands in its column; older pairs give way. */
export function pairUp(pairs: Pairs, left: string, right: string, rights: readonly string[] = []): Pairs {
  const others = Object.entries(unpair(pairs, left));
  const same = others.filter(([, one]) => one === right);
  const room = rights.filter((one) => one === right).length - 1;
  const dropped = new Set(same.slice(0, Math.max(0, same.length - room)));
  return Object.fromEntries([...others.filter((pair) => !dropped.has(pair)), [left, right]]);
}

type Side = 'left' | 'right';

/** An element that waits for its partner. Equal right texts are told apart by their places. */
export type MatchSelection = { side: Side; place: number };

export type Matching = { pairs: Pairs; pick: MatchSelection | null };

/** A tap on an element takes its pair apart, chooses it, or joins it to the one that was chosen on the other side. */
export function tapAt(
  { left: lefts = [], right: rights = [] }: ItemView,
  now: Matching,
  tapped: MatchSelection,
): Matching {
  const { pairs, pick } = now;
  const { side, place } = tapped;
  const left = side === 'left' ? lefts[place] : leftPartners(lefts, rights, pairs)[place];
  if (left && partnerOf(pairs, left) !== null) return { pairs: unpair(pairs, left), pick: tapped };
  if (!pick || pick.side === side) return { pairs, pick: pick?.place === place ? null : tapped };
  const [from, to] = side === 'left' ? [place, pick.place] : [pick.place, place];
  return { pairs: pairUp(pairs, lefts[from] ?? '', rights[to] ?? '', rights), pick: null };
}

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
