// Sizes all nodes and labels of a diagram, before any of them is placed.

import type { DiagramNode, DiagramEdge } from '#/content/screens/types';
import type { DiagramGeometry } from './geometry';
import { estimateTextWidth, fitLabel, wrapText, type Measure } from './text';
import type { Diagram, DiagramLayoutNode } from './types';

/** Several times what authors may send. More would freeze the phone without explaining anything. */
const MOST_NODES = 60;

/** A node and its place in the grid. */
export type Cell = DiagramLayoutNode & { column: number; row: number };

/** Renumbers the rows or columns in use, so that empty ones take no space. */
function compress(places: readonly number[]): number[] {
  const used = [...new Set(places)].sort((a, b) => a - b);
  const numbers = new Map(used.map((place, number) => [place, number]));
  return places.map((place) => numbers.get(place) ?? 0);
}

function sizeNode({ id, label: text, tone }: DiagramNode, geometry: DiagramGeometry, measure: Measure) {
  const label = text ?? '';
  const { lines, fontSize, textWidth } = fitLabel(label, geometry, measure);
  const lineHeight = (geometry.lineHeight * fontSize) / geometry.fontSize;
  return {
    id,
    label,
    lines,
    width: Math.ceil(Math.max(geometry.minNodeWidth, textWidth + 2 * geometry.nodePadX)),
    height: Math.ceil(Math.max(geometry.minNodeHeight, lines.length * lineHeight + 2 * geometry.nodePadY)),
    ...(tone !== undefined && { tone }),
    ...(fontSize !== geometry.fontSize && { fontSize }),
  };
}

/** The nodes, sized but not yet placed. If two have the same id, the first one counts. */
function cellsOf(input: readonly DiagramNode[], geometry: DiagramGeometry, measure: Measure): Cell[] {
  const byId = new Map<string, DiagramNode>();
  for (const node of input.slice(0, MOST_NODES)) if (!byId.has(node.id)) byId.set(node.id, node);
  const nodes = [...byId.values()];
  const columns = compress(nodes.map((node) => node.col));
  const rows = compress(nodes.map((node) => node.row));
  return nodes.map((node, index) => ({
    ...sizeNode(node, geometry, measure),
    x: 0,
    y: 0,
    column: columns[index] ?? 0,
    row: rows[index] ?? 0,
  }));
}

/** Several times what authors may send, as with nodes. */
const MOST_EDGES = 100;

type Label = { text: string; lines: string[]; width: number; height: number };

/** An arrow between two existing nodes. */
export type Link = {
  from: Cell;
  to: Cell;
  label?: Label;
  /** There is an arrow in the opposite direction, too. */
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

/** Drops arrows without a target, arrows from a node to itself, and duplicates. */
function linksOf(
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

export type SizedDiagram = { cells: Cell[]; links: Link[] };

/** Most of the work is done here, and it doesn't depend on where things are placed. */
export function sizeDiagram(diagram: Diagram, geometry: DiagramGeometry, measure = estimateTextWidth): SizedDiagram {
  const cells = cellsOf(diagram.nodes ?? [], geometry, measure);
  return { cells, links: linksOf(diagram.edges ?? [], cells, geometry, measure) };
}

/** The same diagram with its rows as columns. */
export function transposeDiagram({ cells, links }: SizedDiagram): SizedDiagram {
  const turned = new Map(cells.map((cell) => [cell, { ...cell, row: cell.column, column: cell.row }]));
  return {
    cells: [...turned.values()],
    links: links.map((link) => ({ ...link, from: turned.get(link.from)!, to: turned.get(link.to)! })),
  };
}
