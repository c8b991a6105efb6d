// A path is a line through points, measured by shares of its length.

import type { Box, Point } from './shapes';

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

export const pathLength = (path: Path) => segmentsOf(path).reduce((sum, { length }) => sum + length, 0);

/** To the right-hand side of somebody who walks along the segment. */
const normalOf = ({ from, to, length }: Segment): Point => ({
  x: (from.y - to.y) / (length || 1),
  y: (to.x - from.x) / (length || 1),
});

/** The segment at a share of the length, and how far along it that is. */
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

/** Up, where there is no way to go. */
export function normalAt(path: Path, fraction: number): Point {
  const place = locate(path, fraction);
  return place ? normalOf(place.segment) : { x: 0, y: -1 };
}

/** Moves every leg of a path to its own right. */
export function shiftToRight(path: Path, by: number): Point[] {
  const normals = segmentsOf(path).map(normalOf);
  return path.map(({ x, y }, index) => {
    const meeting = normals.slice(Math.max(0, index - 1), index + 1);
    return {
      x: meeting.reduce((sum, normal) => sum + by * normal.x, x),
      y: meeting.reduce((sum, normal) => sum + by * normal.y, y),
    };
  });
}
