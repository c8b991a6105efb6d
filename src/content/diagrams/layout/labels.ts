// Places the labels of arrows where they cover as little as possible.

import { BESIDE_LINE } from './geometry';
import type { Arrow } from './routes';
import {
  boxAround,
  boxesOverlap,
  distanceTo,
  grow,
  normalAt,
  overlapArea,
  pointAt,
  segmentBox,
  segmentsOf,
  type Box,
  type Path,
} from './shapes';
import type { Cell } from './sizing';
import type { DiagramLayout } from './types';

type Size = Pick<Box, 'width' | 'height'>;

/** For crowded diagrams; only tried if no other place is free. */
const FINER_FRACTIONS = [0.45, 0.55, 0.35, 0.65, 0.25, 0.75, 0.15, 0.85, 0.1, 0.9];

/** Where along a route its label may be placed, as fractions of its length. The best come first. */
function labelFractions(route: Path): number[] {
  const segments = segmentsOf(route);
  const total = segments.reduce((sum, { length }) => sum + length, 0) || 1;
  let way = 0;
  const middles = segments.map(({ length }) => {
    way += length;
    return { length, fraction: Math.round((1000 * (way - length / 2)) / total) / 1000 };
  });
  const byLength = middles.sort((a, b) => b.length - a.length).map(({ fraction }) => fraction);
  return [...new Set([0.5, ...byLength, 0.4, 0.6, 0.3, 0.7, 0.2, 0.8])];
}

/** On the line or next to it. Opposite arrows have their labels on different sides. */
function placeLabel(route: Path, { width, height }: Size, taken: readonly Box[], isTwoWay: boolean): Box {
  const boxAt = (side: number, fraction: number) => {
    const { x, y } = pointAt(route, fraction);
    const normal = normalAt(route, fraction);
    const extent = (Math.abs(normal.x) * width + Math.abs(normal.y) * height) / 2;
    const offset = side * (extent + BESIDE_LINE);
    return boxAround({ x: x + offset * normal.x, y: y + offset * normal.y }, width, height);
  };

  const sides = isTwoWay ? [1, 0, -1] : [0, 1, -1];
  let best = boxAt(0, 0.5);
  let lowest = Infinity;
  for (const fractions of [labelFractions(route), FINER_FRACTIONS]) {
    for (const side of sides) {
      for (const fraction of fractions) {
        const box = boxAt(side, fraction);
        const cost = taken.reduce((sum, other) => sum + overlapArea(box, other), 0);
        if (cost === 0) return box;
        if (cost < lowest) [best, lowest] = [box, cost];
      }
    }
  }
  return best;
}

/** Around an arrow, for the labels of others: they have to be closer to their own. */
const KEPT_CLEAR = BESIDE_LINE + 0.5;

/** Labels avoid nodes, other arrows and earlier labels, as far as there is room. */
export function placeLabels(arrows: readonly Arrow[], cells: readonly Cell[], arrow: number) {
  const nodes = cells.map((cell) => grow(cell, arrow + 2));
  const lines = arrows.map(({ route }) => segmentsOf(route).map((segment) => grow(segmentBox(segment), KEPT_CLEAR)));
  const labels: Box[] = [];
  return arrows.map(({ label, route, keepsRight }, index) => {
    if (!label) return undefined;
    const others = lines.filter((_, line) => line !== index).flat();
    const box = placeLabel(route, label, [...nodes, ...labels, ...others], keepsRight);
    labels.push(box);
    return box;
  });
}

const SAME = 0.01;

/** How often a label covers a node or another label, or seems to belong to another arrow. */
export function countMisplaced({ nodes, edges }: DiagramLayout): number {
  const placed: Box[] = [...nodes];
  let count = 0;
  for (const { from, to, points, labelBox } of edges) {
    if (!labelBox) continue;
    const nearest = Math.max(distanceTo(points, labelBox) - SAME, SAME);
    const others = edges.filter((other) => other.from !== from || other.to !== to);
    count += placed.filter((box) => boxesOverlap(box, labelBox)).length;
    count += others.filter((other) => distanceTo(other.points, labelBox) < nearest).length;
    placed.push(labelBox);
  }
  return count;
}
