import type { DiagramNode } from '#/content/screens/types';
import type { DiagramGeometry } from './geometry';
import { fitLabel, type Measure } from './text';
import type { DiagramLayoutNode } from './types';

/** Several times what authors may send. More than that would stop the phone, not explain anything. */
const MOST_NODES = 60;

/** A node and its place in the grid. */
export type Cell = DiagramLayoutNode & { column: number; row: number };

/** Numbers the places in use: an empty row or column takes no room. */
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

/** Sized, but not yet where they belong. Of two nodes with one id the first counts. */
export function cellsOf(input: readonly DiagramNode[], geometry: DiagramGeometry, measure: Measure): Cell[] {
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
