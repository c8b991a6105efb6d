// Points, boxes and paths on the plane that diagrams lie in: x grows to the right, y grows downwards.

export type Point = { x: number; y: number };
export type Box = Point & { width: number; height: number };

export const right = (box: Box) => box.x + box.width;
export const bottom = (box: Box) => box.y + box.height;
export const centre = (box: Box): Point => ({ x: box.x + box.width / 2, y: box.y + box.height / 2 });

export const boxAround = ({ x, y }: Point, width: number, height: number): Box => ({
  x: x - width / 2,
  y: y - height / 2,
  width,
  height,
});

export const move = <At extends Point>(at: At, by: Point): At => ({ ...at, x: at.x + by.x, y: at.y + by.y });

export const grow = (box: Box, by: number): Box => ({
  x: box.x - by,
  y: box.y - by,
  width: box.width + 2 * by,
  height: box.height + 2 * by,
});

export function overlapArea(a: Box, b: Box): number {
  const width = Math.min(right(a), right(b)) - Math.max(a.x, b.x);
  if (width <= 0) return 0;
  const height = Math.min(bottom(a), bottom(b)) - Math.max(a.y, b.y);
  return height > 0 ? width * height : 0;
}

/** Boxes that only touch don't overlap. */
export const boxesOverlap = (a: Box, b: Box) => overlapArea(a, b) > 0;

/** The smallest box around all of them. */
export function boundsOf(boxes: readonly Box[]): Box {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  return { x, y, width: Math.max(...boxes.map(right)) - x, height: Math.max(...boxes.map(bottom)) - y };
}

/** Whether a line touches a box. The line is clipped to the box, and something of it has to remain. */
export function segmentHitsBox(from: Point, to: Point, box: Box): boolean {
  if (Math.max(from.x, to.x) < box.x || Math.min(from.x, to.x) > right(box)) return false;
  if (Math.max(from.y, to.y) < box.y || Math.min(from.y, to.y) > bottom(box)) return false;
  const dx = to.x - from.x;
  const dy = to.y - from.y;
  // For lines along an axis, which most are, this is enough.
  if (dx === 0 || dy === 0) return true;
  const [left, far] = [(box.x - from.x) / dx, (right(box) - from.x) / dx];
  const [top, low] = [(box.y - from.y) / dy, (bottom(box) - from.y) / dy];
  const enters = Math.max(0, Math.min(left, far), Math.min(top, low));
  const leaves = Math.min(1, Math.max(left, far), Math.max(top, low));
  return enters <= leaves;
}

/** A line through several points. Positions on it are fractions of its length. */
export type Path = readonly Point[];
type Segment = { from: Point; to: Point; length: number };

export const segmentsOf = (path: Path): Segment[] =>
  path.slice(1).map((to, index) => {
    const from = path[index] ?? to;
    return { from, to, length: Math.hypot(to.x - from.x, to.y - from.y) };
  });

export const segmentBox = ({ from, to }: Segment): Box => ({
  x: Math.min(from.x, to.x),
  y: Math.min(from.y, to.y),
  width: Math.abs(to.x - from.x),
  height: Math.abs(to.y - from.y),
});

/** How far a box is from a path whose segments run along the axes. */
export function distanceTo(path: Path, box: Box): number {
  const distances = segmentsOf(path).map((segment) => {
    const part = segmentBox(segment);
    const across = Math.max(part.x - right(box), box.x - right(part), 0);
    const down = Math.max(part.y - bottom(box), box.y - bottom(part), 0);
    return Math.hypot(across, down);
  });
  return Math.min(...distances);
}

export const pathLength = (path: Path) => segmentsOf(path).reduce((sum, { length }) => sum + length, 0);

/** Points to the right, seen in the direction of the segment. */
const normalOf = ({ from, to, length }: Segment): Point => ({
  x: (from.y - to.y) / (length || 1),
  y: (to.x - from.x) / (length || 1),
});

/** The segment at a fraction of the path's length, and the fraction within that segment. */
function locate(path: Path, fraction: number) {
  const segments = segmentsOf(path).filter(({ length }) => length > 0);
  let way = fraction * segments.reduce((sum, { length }) => sum + length, 0);
  for (const segment of segments) {
    if (way <= segment.length || segment === segments.at(-1))
      return { segment, share: Math.min(1, way / segment.length) };
    way -= segment.length;
  }
  return null;
}

export function pointAt(path: Path, fraction: number): Point {
  const place = locate(path, fraction);
  if (!place) return path[0] ?? { x: 0, y: 0 };
  const { from, to } = place.segment;
  return { x: from.x + place.share * (to.x - from.x), y: from.y + place.share * (to.y - from.y) };
}

/** Points up if the path has no length. */
export function normalAt(path: Path, fraction: number): Point {
  const place = locate(path, fraction);
  return place ? normalOf(place.segment) : { x: 0, y: -1 };
}

/** Moves each segment of a path so far to its right. */
export function shiftToRight(path: Path, distances: readonly number[]): Point[] {
  const shifts = segmentsOf(path).map((segment, index) => {
    const { x, y } = normalOf(segment);
    const distance = distances[index] ?? 0;
    return { x: distance * x, y: distance * y };
  });
  return path.map(({ x, y }, index) => {
    const meeting = shifts.slice(Math.max(0, index - 1), index + 1);
    return {
      x: meeting.reduce((sum, shift) => sum + shift.x, x),
      y: meeting.reduce((sum, shift) => sum + shift.y, y),
    };
  });
}
