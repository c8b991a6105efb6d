import { cellsOf, type Cell } from './cells';
import type { DiagramGeometry } from './geometry';
import { gridOf, lengthOf, middleOf, type DiagramGrid } from './grid';
import { placeLabel } from './labels';
import { linksOf, type Link } from './links';
import { pointAt, segmentBox, segmentsOf, shiftToRight, type Path } from './path';
import { chooseRoute } from './routes';
import { boundsOf, boxAround, centre, grow, move, type Box } from './shapes';
import { estimateTextWidth } from './text';
import type { Diagram, DiagramLayout } from './types';

/** Two opposite arrows each keep this far to their right. */
const TWO_WAY_SHIFT = 5;

export type SizedDiagram = { cells: Cell[]; links: Link[] };

/** How large all of it is that has a text. Most of the work is here, and none of it depends on what lies where. */
export function sizeDiagram(diagram: Diagram, geometry: DiagramGeometry, measure = estimateTextWidth): SizedDiagram {
  const cells = cellsOf(diagram.nodes ?? [], geometry, measure);
  return { cells, links: linksOf(diagram.edges ?? [], cells, geometry, measure) };
}

/** The same diagram with its rows as columns. */
export function turn({ cells, links }: SizedDiagram): SizedDiagram {
  const turned = new Map(cells.map((cell) => [cell, { ...cell, row: cell.column, column: cell.row }]));
  return {
    cells: [...turned.values()],
    links: links.map((link) => ({ ...link, from: turned.get(link.from)!, to: turned.get(link.to)! })),
  };
}

/** Each label keeps clear of the nodes, of the other arrows and of the labels before it, as far as there is room. */
function placeLabels(links: readonly Link[], routes: readonly Path[], cells: readonly Cell[], arrow: number) {
  const nodes = cells.map((cell) => grow(cell, arrow + 2));
  const lines = routes.map((route) => segmentsOf(route).map((segment) => grow(segmentBox(segment), 1.5)));
  const labels: Box[] = [];
  return links.map(({ label, isTwoWay }, index) => {
    if (!label) return undefined;
    const others = lines.filter((_, line) => line !== index).flat();
    const box = placeLabel(routes[index] ?? [], label, { nodes, labels, lines: others }, isTwoWay);
    labels.push(box);
    return box;
  });
}

/** The grid says how wide the drawing is at least. The rest, which takes longer, waits until asked for. */
export function planDiagram({ cells, links }: SizedDiagram, geometry: DiagramGeometry) {
  const grid = gridOf(cells, links, geometry);
  return {
    leastWidth: lengthOf(grid.columns) + 2 * geometry.padding,
    layOut: () => layOut(cells, links, grid, geometry),
  };
}

/** Finished coordinates for one geometry. Authors make mistakes: whatever can't be drawn is left out. */
export const layoutDiagram = (diagram: Diagram, geometry: DiagramGeometry, measure = estimateTextWidth) =>
  planDiagram(sizeDiagram(diagram, geometry, measure), geometry).layOut();

function layOut(cells: Cell[], links: Link[], grid: DiagramGrid, geometry: DiagramGeometry): DiagramLayout {
  const { padding, arrow } = geometry;
  if (cells.length === 0) return { width: 2 * padding, height: 2 * padding, nodes: [], edges: [] };

  for (const cell of cells) {
    const middle = { x: middleOf(grid.columns, cell.column), y: middleOf(grid.rows, cell.row) };
    Object.assign(cell, boxAround(middle, cell.width, cell.height));
  }
  const routes = links.map(({ from, to, isTwoWay }) => {
    const others = cells.filter((cell) => cell !== from && cell !== to);
    const route = chooseRoute(from, to, others, grid, geometry);
    return isTwoWay ? shiftToRight(route, TWO_WAY_SHIFT) : route;
  });
  const labelBoxes = placeLabels(links, routes, cells, arrow);

  const heads = routes.flat().map((point) => boxAround(point, arrow, arrow));
  const bounds = boundsOf([...cells, ...heads, ...labelBoxes.filter((box) => box !== undefined)]);
  const width = Math.ceil(bounds.width + 2 * padding);
  const height = Math.ceil(bounds.height + 2 * padding);
  const origin = { x: (width - bounds.width) / 2 - bounds.x, y: (height - bounds.height) / 2 - bounds.y };

  return {
    width,
    height,
    nodes: cells.map(({ column: _column, row: _row, ...node }) => move(node, origin)),
    edges: links.map(({ from, to, label }, index) => {
      const points = (routes[index] ?? []).map((point) => move(point, origin));
      const labelBox = labelBoxes[index] && move(labelBoxes[index], origin);
      return {
        from: from.id,
        to: to.id,
        points,
        labelAt: labelBox ? centre(labelBox) : pointAt(points, 0.5),
        ...(label && { label: label.text, lines: label.lines, labelBox }),
      };
    }),
  };
}
