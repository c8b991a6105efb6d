import type { ItemView } from '#/learning/sessions/types';
import { leftPartners, pairUp, partnerOf, unpair, type Pairs } from './pairs';

export type Side = 'left' | 'right';

/** An element that waits for its partner. Equal right texts are told apart by their places. */
export type Pick = { side: Side; place: number };

export type Matching = { pairs: Pairs; pick: Pick | null };

/** A tap on an element takes its pair apart, chooses it, or joins it to the one that was chosen on the other side. */
export function tapAt({ left: lefts = [], right: rights = [] }: ItemView, now: Matching, tapped: Pick): Matching {
  const { pairs, pick } = now;
  const { side, place } = tapped;
  const left = side === 'left' ? lefts[place] : leftPartners(lefts, rights, pairs)[place];
  if (left && partnerOf(pairs, left) !== null) return { pairs: unpair(pairs, left), pick: tapped };
  if (!pick || pick.side === side) return { pairs, pick: pick?.place === place ? null : tapped };
  const [from, to] = side === 'left' ? [place, pick.place] : [pick.place, place];
  return { pairs: pairUp(pairs, lefts[from] ?? '', rights[to] ?? '', rights), pick: null };
}
