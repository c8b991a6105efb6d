// Two arrows on one line look like a single one. This finds out before they are drawn.

import { segmentBox, segmentsOf, type Path } from './path';
import { bottom, boundsOf, right, type Box, type Point } from './shapes';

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
export function mixUps(route: LaidRoute, others: readonly LaidRoute[]): number {
  let sum = 0;
  for (const other of others) sum += costBeside(route, other);
  return sum;
}
