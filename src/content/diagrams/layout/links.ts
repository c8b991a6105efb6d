import type { DiagramEdge } from '#/content/screens/types';
import type { Cell } from './cells';
import type { DiagramGeometry } from './geometry';
import { wrapText, type Measure } from './text';

/** As with nodes: several times what authors may send. */
const MOST_EDGES = 100;

type Label = { text: string; lines: string[]; width: number; height: number };

/** An arrow between two nodes that are there. */
export type Link = {
  from: Cell;
  to: Cell;
  label?: Label;
  /** Another arrow leads back. */
  isTwoWay: boolean;
};

function sizeLabel(text: string, geometry: DiagramGeometry, measure: Measure): Label {
  const { labelFontSize, labelLineHeight, labelPadX, labelPadY, maxLabelWidth } = geometry;
  const lines = wrapText(text, maxLabelWidth - 2 * labelPadX, labelFontSize, measure);
  const textWidth = Math.max(...lines.map((line) => measure(line, labelFontSize)));
  return {
    text,
    lines,
    width: Math.ceil(textWidth + 2 * labelPadX),
    height: Math.ceil(lines.length * labelLineHeight + 2 * labelPadY),
  };
}

/** Leaves out arrows that lead nowhere or back to their own node, and those that say the same twice. */
export function linksOf(
  edges: readonly DiagramEdge[],
  cells: readonly Cell[],
  geometry: DiagramGeometry,
  measure: Measure,
): Link[] {
  const cellOf = new Map(cells.map((cell) => [cell.id, cell]));
  const links = new Map<string, Link>();
  for (const edge of edges.slice(0, MOST_EDGES)) {
    const [from, to] = [cellOf.get(edge.from), cellOf.get(edge.to)];
    if (!from || !to || from === to) continue;
    const text = typeof edge.label === 'string' && edge.label.trim() ? edge.label : undefined;
    const key = JSON.stringify([from.id, to.id, text]);
    if (links.has(key)) continue;
    const isTwoWay = edges.some((other) => other.from === to.id && other.to === from.id);
    links.set(key, { from, to, isTwoWay, ...(text && { label: sizeLabel(text, geometry, measure) }) });
  }
  return [...links.values()];
}
