// Two arrows on one line look like a single one. This finds out before they are drawn.

import { bottom, boundsOf, right, segmentBox, segmentsOf, type Box, type Path, type Point } from './shapes';
import type { Link } from './sizing';

/** An arrow that knows its way, with the stretches of it. */
export type LaidRoute = { path: Path; stretches: readonly Box[]; whole: Box };

export function laid(path: Path): LaidRoute {
  const stretches = segmentsOf(path).map(segmentBox);
  return { path, stretches, whole: boundsOf(stretches) };
}

/** What it costs to look like one with another arrow, and what to cross it: in gaps between columns. */
export const LOOKS_LIKE_ONE = 4;
const CROSSES = 0.5;

const SAME = 0.01;

const meet = (a: Point | undefined, b: Point | undefined) =>
  a !== undefined && b !== undefined && Math.abs(a.x - b.x) <= SAME && Math.abs(a.y - b.y) <= SAME;

/** How far two stretches lie on one line, or less than 0 where they don't touch. */
function sharedLength(a: Box, b: Box): number {
  const across = Math.min(right(a), right(b)) - Math.max(a.x, b.x);
  if (across < -SAME) return -1;
  const down = Math.min(bottom(a), bottom(b)) - Math.max(a.y, b.y);
  return down < -SAME ? -1 : Math.max(across, down, 0);
}

function costBeside(route: LaidRoute, other: LaidRoute): number {
  if (sharedLength(route.whole, other.whole) < 0) return 0;
  // It leaves where the other arrives, or the other way round.
  if (meet(route.path[0], other.path.at(-1)) || meet(route.path.at(-1), other.path[0])) return LOOKS_LIKE_ONE;
  let cost = 0;
  for (const a of route.stretches) {
    for (const b of other.stretches) {
      const length = sharedLength(a, b);
      if (length > SAME) return LOOKS_LIKE_ONE;
      if (length >= 0) cost = CROSSES;
    }
  }
  return cost;
}

export const looksLikeOne = (a: LaidRoute, b: LaidRoute) => costBeside(a, b) === LOOKS_LIKE_ONE;

/** How much a route gets mixed up with those of other arrows. */
function mixUps(route: LaidRoute, others: readonly LaidRoute[]): number {
  let sum = 0;
  for (const other of others) sum += costBeside(route, other);
  return sum;
}

/** Arrows that begin or end together may share their way, and so may two opposite ones. */
const mayShare = (a: Link, b: Link) => a.from === b.from || a.to === b.to || (a.from === b.to && a.to === b.from);

/** Tells how much a route of this arrow would get mixed up with those that lie there. */
export function mixUpsOf(link: Link, links: readonly Link[], routes: readonly LaidRoute[]) {
  const laidLinks = routes.map((route, index) => ({ ...links[index]!, route }));
  const others = laidLinks.filter((other) => !mayShare(link, other)).map(({ route }) => route);
  // Whoever shares the start of its way with one and the end with another seems to lead from the second to the first.
  const begun = laidLinks.filter(({ from, to }) => from === link.from && to !== link.to);
  const ended = laidLinks.filter(({ from, to }) => to === link.to && from !== link.from);
  const joined = begun.flatMap((first) =>
    ended
      .filter(({ from }) => from !== first.to && !links.some((one) => one.from === from && one.to === first.to))
      .map((second) => [first.route, second.route]),
  );
  return (route: LaidRoute) => {
    const joins = joined.some((both) => both.every((other) => looksLikeOne(route, other)));
    return mixUps(route, others) + (joins ? LOOKS_LIKE_ONE : 0);
  };
}
