// Pairs go from a left text to a right one. Left texts differ from each other; right ones may repeat.

export type Pairs = Record<string, string>;

const has = (pairs: Pairs, left: string) => Object.hasOwn(pairs, left);

/** The right element of each left one. */
export const partnerOf = (pairs: Pairs, left: string): string | null =>
  has(pairs, left) ? (pairs[left] ?? null) : null;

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
export function pairUp(pairs: Pairs, left: string, right: string, rights: readonly string[]): Pairs {
  const others = Object.entries(unpair(pairs, left));
  const same = others.filter(([, one]) => one === right);
  const room = rights.filter((one) => one === right).length - 1;
  const dropped = new Set(same.slice(0, Math.max(0, same.length - room)));
  return Object.fromEntries([...others.filter((pair) => !dropped.has(pair)), [left, right]]);
}
