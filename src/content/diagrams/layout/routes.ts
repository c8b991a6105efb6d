// Finds the routes of arrows between boxes: straight, around a corner, or through a free lane next to their row or
// column. Each kind is only written for vertical starts. Horizontal ones are found by swapping x and y before and
// after.

import { TWO_WAY_SHIFT, type DiagramGeometry } from './geometry';
import { lanesBeside, lengthOf, type DiagramGrid } from './grid';
import { laid, LOOKS_LIKE_ONE, mixUpsOf, type LaidRoute } from './mix-ups';
import {
  bottom,
  centre,
  grow,
  pathLength,
  right,
  segmentHitsBox,
  segmentsOf,
  shiftToRight,
  type Box,
  type Path,
  type Point,
} from './shapes';
import type { Cell, Link } from './sizing';

const SAME = 0.01;
const HIT_COST = 100_000;

const flip = <At extends Point>(point: At): At => ({ ...point, x: point.y, y: point.x });
const flipBox = (box: Box): Box => ({ x: box.y, y: box.x, width: box.height, height: box.width });
const flipped = (routes: Path[]) => routes.map((route) => route.map(flip));

const isBeside = (x: number, box: Box) => x < box.x || x > right(box);
const isAboveOrBelow = (y: number, box: Box) => y < box.y || y > bottom(box);

/** The middle of the top or bottom edge, whichever faces this height. */
const port = (box: Box, y: number): Point => ({ x: centre(box).x, y: y < centre(box).y ? box.y : bottom(box) });

function straightDown(from: Box, to: Box): Path[] {
  const aligned = Math.abs(centre(from).x - centre(to).x) < 0.5;
  const apart = bottom(from) <= to.y || bottom(to) <= from.y;
  return aligned && apart ? [[port(from, centre(to).y), port(to, centre(from).y)]] : [];
}

/** One corner: first up or down, then sideways. */
function elbow(from: Box, to: Box, shortestLeg: number): Path[] {
  const corner = { x: centre(from).x, y: centre(to).y };
  if (!isAboveOrBelow(corner.y, from) || !isBeside(corner.x, to)) return [];
  const end = { x: corner.x < centre(to).x ? to.x : right(to), y: corner.y };
  return Math.abs(end.x - corner.x) >= shortestLeg ? [[port(from, corner.y), corner, end]] : [];
}

function throughLanes(from: Box, to: Box, lanes: readonly number[]): Path[] {
  return lanes
    .filter((y) => isAboveOrBelow(y, from) && isAboveOrBelow(y, to))
    .map((y) => {
      const start = port(from, y);
      const end = port(to, y);
      return [start, { x: start.x, y }, { x: end.x, y }, end];
    });
}

const near = (a: number | undefined, b: number | undefined) => Math.abs((a ?? NaN) - (b ?? NaN)) <= SAME;

/** Removes points that aren't corners. */
function simplify(route: Path): Point[] {
  const kept: Point[] = [];
  for (const point of route) {
    const [before, last] = kept.length > 1 ? kept.slice(-2) : [undefined, kept[0]];
    if (near(last?.x, point.x) && near(last?.y, point.y)) continue;
    const isStraight = (axis: 'x' | 'y') => near(before?.[axis], last?.[axis]) && near(last?.[axis], point[axis]);
    if (isStraight('x') || isStraight('y')) kept.pop();
    kept.push(point);
  }
  return kept;
}

/** Better routes come first, because the first one wins if two cost the same. */
function* candidateRoutes(from: Cell, to: Cell, { rows, columns }: DiagramGrid, geometry: DiagramGeometry) {
  const shortestLeg = geometry.arrow + 4;
  const [turnedFrom, turnedTo] = [flipBox(from), flipBox(to)];
  yield* flipped(straightDown(turnedFrom, turnedTo));
  yield* straightDown(from, to);
  yield* elbow(from, to, shortestLeg);
  yield* flipped(elbow(turnedFrom, turnedTo, shortestLeg));
  const rowLanes = [...new Set([from.row, to.row])].flatMap((row) => lanesBeside(rows, row));
  const columnLanes = [...new Set([from.column, to.column])].flatMap((column) => lanesBeside(columns, column));
  yield* throughLanes(from, to, rowLanes);
  yield* flipped(throughLanes(turnedFrom, turnedTo, columnLanes));
}

/** Where a line from the centre of a box to a point crosses the edge of the box. */
function edgePoint(box: Box, target: Point): Point {
  const { x, y } = centre(box);
  const dx = target.x - x;
  const dy = target.y - y;
  if (dx === 0 && dy === 0) return { x, y };
  const share = Math.min(box.width / 2 / Math.abs(dx), box.height / 2 / Math.abs(dy));
  return { x: x + share * dx, y: y + share * dy };
}

type Around = {
  boxes: readonly Box[];
  /** How easily a route would be mixed up with other arrows, measured in gaps between columns. */
  troubleOf: (route: LaidRoute) => number;
};

/** Prefers routes that avoid other boxes, then those apart from other arrows, then short ones with few corners. */
function chooseRoute(from: Cell, to: Cell, around: Around, grid: DiagramGrid, geometry: DiagramGeometry): Path {
  const obstacles = around.boxes.map((box) => grow(box, 2));
  const middle = { x: lengthOf(grid.columns) / 2, y: lengthOf(grid.rows) / 2 };
  const countHits = (route: Path) => {
    const segments = segmentsOf(route);
    return obstacles.filter((box) => segments.some((segment) => segmentHitsBox(segment.from, segment.to, box))).length;
  };

  let best: Path = [edgePoint(from, centre(to)), edgePoint(to, centre(from))];
  let lowest = Infinity;
  for (const candidate of candidateRoutes(from, to, grid, geometry)) {
    const route = simplify(candidate);
    const [, corner = middle] = route;
    // Measured between the centres, so that wide boxes don't make their sides look closer.
    const length = pathLength([centre(from), ...route, centre(to)]) + (route.length - 2) * geometry.gapX;
    // Of two equally long routes the outer one wins, so that cycles run around their middle.
    const least = length - pathLength([middle, corner]) / 1000;
    if (least >= lowest) continue;
    const cost = least + HIT_COST * countHits(route);
    if (cost >= lowest) continue;
    const trouble = cost - least + geometry.gapX * around.troubleOf(laid(route));
    if (least + trouble < lowest) [best, lowest] = [route, least + trouble];
    const isStraight = route.length === 2;
    if (isStraight && trouble === 0) break;
  }
  return best;
}

/** An arrow with its route. `keepsRight` if another arrow runs next to it. */
export type Arrow = Link & { route: Path; keepsRight: boolean };

const TO_THE_RIGHT = [TWO_WAY_SHIFT, TWO_WAY_SHIFT, TWO_WAY_SHIFT];
/** All ways for the up to three parts of an arrow to make room for another. */
const SHIFTS = Array.from({ length: 8 }, (_, sides) =>
  TO_THE_RIGHT.map((shift, part) => (sides & (2 ** part) ? -shift : shift)),
);

const moved = ({ path }: LaidRoute, shifts = TO_THE_RIGHT) => laid(shiftToRight(path, shifts));

/** The first arrows are placed before the others exist, so those that get in each other's way are placed again. */
export function layRoutes(
  links: readonly Link[],
  cells: readonly Cell[],
  grid: DiagramGrid,
  geometry: DiagramGeometry,
) {
  const routes: LaidRoute[] = [];
  const lay = ({ from, to }: Link, troubleOf: (route: LaidRoute) => number) => {
    const boxes = cells.filter((cell) => cell !== from && cell !== to);
    return laid(chooseRoute(from, to, { boxes, troubleOf }, grid, geometry));
  };
  for (const link of links) routes.push(lay(link, mixUpsOf(link, links, routes)));
  let areApart = true;
  for (const [index, link] of links.entries()) {
    const troubleOf = mixUpsOf(link, links, routes);
    if (troubleOf(routes[index]!) === 0) continue;
    areApart = false;
    routes[index] = lay(link, troubleOf);
  }
  // Opposite arrows move to their right. Those that still look like a single one do so too, or else to where they don't.
  const shown = routes.map((route, index) => (links[index]!.isTwoWay ? moved(route) : route));
  return links.map((link, index): Arrow => {
    const route = routes[index]!;
    const isMoved = !link.isTwoWay && !areApart && mixUpsOf(link, links, routes)(route) >= LOOKS_LIKE_ONE;
    if (isMoved) {
      const troubleOf = mixUpsOf(link, links, shown);
      const free = SHIFTS.find((shifts) => troubleOf(moved(route, shifts)) < LOOKS_LIKE_ONE);
      shown[index] = moved(route, free);
    }
    return { ...link, keepsRight: link.isTwoWay || isMoved, route: shown[index]!.path };
  });
}
