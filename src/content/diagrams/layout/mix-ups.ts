// Two arrows on the same line look like a single one. This detects it before they are drawn.

import { bottom, boundsOf, right, segmentBox, segmentsOf, type Box, type Path, type Point } from './shapes';
import type { Link } from './sizing';

/** A route with the boxes around its straight parts. */
export type LaidRoute = { path: Path; stretches: readonly Box[]; whole: Box };

export function laid(path: Path): LaidRoute {
  const stretches = segmentsOf(path).map(segmentBox);
  return { path, stretches, whole: boundsOf(stretches) };
}

/** The cost of looking like one arrow with another, and of crossing one, in gaps between columns. */
export const LOOKS_LIKE_ONE = 4;
const CROSSES = 0.5;

const SAME = 0.01;

const meet = (a: Point | undefined, b: Point | undefined) =>
  a !== undefined && b !== undefined && Math.abs(a.x - b.x) <= SAME && Math.abs(a.y - b.y) <= SAME;

/** How far two straight parts overlap; negative if they don't touch. */
function sharedLength(a: Box, b: Box): number {
  const across = Math.min(right(a), right(b)) - Math.max(a.x, b.x);
  if (across < -SAME) return -1;
  const down = Math.min(bottom(a), bottom(b)) - Math.max(a.y, b.y);
  return down < -SAME ? -1 : Math.max(across, down, 0);
}

function costBeside(route: LaidRoute, other: LaidRoute): number {
  if (sharedLength(route.whole, other.whole) < 0) return 0;
  // One starts where the other ends.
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

/** The total cost of a route next to the others. */
function mixUps(route: LaidRoute, others: readonly LaidRoute[]): number {
  let sum = 0;
  for (const other of others) sum += costBeside(route, other);
  return sum;
}

/** Arrows with a common start or end may share a line, and so may opposite ones. */
const mayShare = (a: Link, b: Link) => a.from === b.from || a.to === b.to || (a.from === b.to && a.to === b.from);

/** Returns a function that rates a route for this arrow against the routes that are already there. */
export function mixUpsOf(link: Link, links: readonly Link[], routes: readonly LaidRoute[]) {
  const laidLinks = routes.map((route, index) => ({ ...links[index]!, route }));
  const others = laidLinks.filter((other) => !mayShare(link, other)).map(({ route }) => route);
  // Sharing its start with one arrow and its end with another would suggest an arrow between those two.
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
