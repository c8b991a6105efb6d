// Turns the layout of a diagram into what SVG draws.

import { pathLength, type Path, type Point } from '../layout/shapes';
import type { DiagramLayoutEdge } from '../layout/types';

/** The line ends inside the arrow head, so that it doesn't show beyond the tip. */
const SHORTENED_BY = 8;

const number = (value: number) => Math.round(10 * value) / 10;
const pathText = (path: Path) =>
  path.map(({ x, y }, index) => `${index === 0 ? 'M' : 'L'}${number(x)} ${number(y)}`).join('');

/** The line and the head of an arrow as SVG paths, and how long the line is. */
export function arrowPath({ points }: Pick<DiagramLayoutEdge, 'points'>, arrow: number) {
  const tip = points.at(-1) ?? { x: 0, y: 0 };
  const before = points.at(-2) ?? tip;
  const last = Math.hypot(tip.x - before.x, tip.y - before.y);
  const along = { x: (tip.x - before.x) / (last || 1), y: (tip.y - before.y) / (last || 1) };
  /** A point that lies `back` from the tip and `aside` to the right of the line. */
  const from = (back: number, aside = 0): Point => ({
    x: tip.x - back * along.x - aside * along.y,
    y: tip.y - back * along.y + aside * along.x,
  });

  const line = [...points.slice(0, -1), from(Math.min(SHORTENED_BY, last))];
  const head = [tip, from(arrow, arrow / 2), from(arrow, -arrow / 2)];
  return { line: pathText(line), head: `${pathText(head)}z`, length: pathLength(line) };
}

/** The heights of a text's lines if the whole text is centred on `centreY`. */
export const lineYs = (count: number, centreY: number, lineHeight: number) =>
  Array.from({ length: count }, (_, line) => centreY + (line - (count - 1) / 2) * lineHeight);
