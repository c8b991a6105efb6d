// Computes the coordinates of everything in a diagram.

import { LIMITS } from '#/content/screens/types';
import type { DiagramGeometry } from './geometry';
import { gridOf, lengthOf, middleOf, type DiagramGrid } from './grid';
import { countMisplaced, placeLabels } from './labels';
import { layRoutes } from './routes';
import { boundsOf, boxAround, centre, move, pointAt } from './shapes';
import { sizeDiagram, type Cell, type Link, type SizedDiagram } from './sizing';
import { estimateTextWidth } from './text';
import type { Diagram, DiagramLayout } from './types';

/** How much columns and rows may spread to make room for labels. Rows go first, because the page can scroll down. */
const MORE_ROOM = [
  { x: 0, y: 30 },
  { x: 30, y: 60 },
  { x: 60, y: 90 },
];

/** The grid is enough to know the minimum width. The rest takes longer, so it is only computed when needed. */
export function planDiagram({ cells, links }: SizedDiagram, geometry: DiagramGeometry) {
  const grid = gridOf(cells, links, geometry);
  return {
    leastWidth: lengthOf(grid.columns) + 2 * geometry.padding,
    layOut: () => layOut(cells, links, grid, geometry),
    /** Repeats the layout with more room until each label can be read and belongs to one arrow. */
    makeRoom: (layout: DiagramLayout) => {
      // With more arrows than authors may send, this would take too long.
      const rooms = links.length > LIMITS.diagramEdgesMax ? [] : MORE_ROOM;
      let [best, least] = [layout, countMisplaced(layout)];
      for (const { x, y } of rooms) {
        if (least === 0) break;
        const roomier = { ...geometry, gapX: geometry.gapX + x, gapY: geometry.gapY + y };
        const next = layOut(cells, links, gridOf(cells, links, roomier), roomier);
        const count = countMisplaced(next);
        if (count < least) [best, least] = [next, count];
      }
      return best;
    },
  };
}

/**
 * The finished layout for one geometry. Anything that can't be drawn is left out, because authors make mistakes. The
 * app itself chooses among several geometries: see ../fit.ts.
 */
export function layoutDiagram(diagram: Diagram, geometry: DiagramGeometry, measure = estimateTextWidth) {
  const plan = planDiagram(sizeDiagram(diagram, geometry, measure), geometry);
  return plan.makeRoom(plan.layOut());
}

function layOut(cells: Cell[], links: Link[], grid: DiagramGrid, geometry: DiagramGeometry): DiagramLayout {
  const { padding, arrow } = geometry;
  if (cells.length === 0) return { width: 2 * padding, height: 2 * padding, nodes: [], edges: [] };

  for (const cell of cells) {
    const middle = { x: middleOf(grid.columns, cell.column), y: middleOf(grid.rows, cell.row) };
    Object.assign(cell, boxAround(middle, cell.width, cell.height));
  }
  const arrows = layRoutes(links, cells, grid, geometry);
  const labelBoxes = placeLabels(arrows, cells, arrow);

  const heads = arrows.flatMap(({ route }) => route).map((point) => boxAround(point, arrow, arrow));
  const bounds = boundsOf([...cells, ...heads, ...labelBoxes.filter((box) => box !== undefined)]);
  const width = Math.ceil(bounds.width + 2 * padding);
  const height = Math.ceil(bounds.height + 2 * padding);
  const origin = { x: (width - bounds.width) / 2 - bounds.x, y: (height - bounds.height) / 2 - bounds.y };

  return {
    width,
    height,
    nodes: cells.map(({ column: _column, row: _row, ...node }) => move(node, origin)),
    edges: arrows.map(({ from, to, label, route }, index) => {
      const points = route.map((point) => move(point, origin));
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
