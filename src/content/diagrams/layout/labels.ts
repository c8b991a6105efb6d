// Puts the labels of arrows where they cover the least.
import { normalAt, pointAt, segmentsOf, type Path } from './path';
import { boxAround, overlapArea, type Box } from './shapes';

const BESIDE_LINE = 4;

type Size = Pick<Box, 'width' | 'height'>;
type Taken = { nodes: readonly Box[]; labels: readonly Box[]; lines: readonly Box[] };

/** The shares of a route's length where its label may stand: the best ones first. */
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

/** On its line, or beside it. Of two opposite arrows each has its label on its own side. */
export function placeLabel(route: Path, { width, height }: Size, taken: Taken, isTwoWay: boolean): Box {
  const costOf = (box: Box) => {
    const covered = (boxes: readonly Box[]) => boxes.reduce((sum, other) => sum + overlapArea(box, other), 0);
    return 4 * covered(taken.nodes) + covered(taken.labels) + 2 * covered(taken.lines);
  };

  const fractions = labelFractions(route);
  let best = boxAround(pointAt(route, 0.5), width, height);
  let lowest = Infinity;
  for (const side of isTwoWay ? [1, 0, -1] : [0, 1, -1]) {
    for (const fraction of fractions) {
      const point = pointAt(route, fraction);
      const normal = normalAt(route, fraction);
      const extent = (Math.abs(normal.x) * width + Math.abs(normal.y) * height) / 2;
      const offset = side * (extent + BESIDE_LINE);
      const box = boxAround({ x: point.x + offset * normal.x, y: point.y + offset * normal.y }, width, height);
      const cost = costOf(box);
      if (cost === 0) return box;
      if (cost < lowest) [best, lowest] = [box, cost];
    }
  }
  return best;
}
