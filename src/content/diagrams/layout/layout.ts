import { LIMITS } from '#/content/screens/types';
import { cellsOf, type Cell } from './cells';
import type { DiagramGeometry } from './geometry';
import { gridOf, lengthOf, middleOf, type DiagramGrid } from './grid';
import { placeLabel } from './labels';
import { linksOf, type Link } from './links';
import { laid, LOOKS_LIKE_ONE, looksLikeOne, mixUps, type LaidRoute } from './mix-ups';
import { pointAt, segmentBox, segmentsOf, shiftToRight, type Path } from './path';
import { chooseRoute } from './routes';
import { boundsOf, boxAround, boxesOverlap, centre, grow, move, type Box } from './shapes';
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

type Arrow = Link & { route: Path; keepsRight: boolean };

/** Each label keeps clear of the nodes, of the other arrows and of the labels before it, as far as there is room. */
function placeLabels(arrows: readonly Arrow[], cells: readonly Cell[], arrow: number) {
  const nodes = cells.map((cell) => grow(cell, arrow + 2));
  const lines = arrows.map(({ route }) => segmentsOf(route).map((segment) => grow(segmentBox(segment), 1.5)));
  const labels: Box[] = [];
  return arrows.map(({ label, route, keepsRight }, index) => {
    if (!label) return undefined;
    const others = lines.filter((_, line) => line !== index).flat();
    const box = placeLabel(route, label, { nodes, labels, lines: others }, keepsRight);
    labels.push(box);
    return box;
  });
}

/** No label lies over another one or over a node. */
const isReadable = ({ nodes, edges }: DiagramLayout) => {
  const labels = edges.flatMap(({ labelBox }) => labelBox ?? []);
  return labels.every((label, index) => ![...nodes, ...labels.slice(0, index)].some((box) => boxesOverlap(box, label)));
};

/** How much further apart columns and rows may move for labels: rows first, as there is always room below. */
const MORE_ROOM = [
  { x: 0, y: 60 },
  { x: 60, y: 120 },
];

/** The grid says how wide the drawing is at least. The rest, which takes longer, waits until asked for. */
export function planDiagram({ cells, links }: SizedDiagram, geometry: DiagramGeometry) {
  const grid = gridOf(cells, links, geometry);
  return {
    leastWidth: lengthOf(grid.columns) + 2 * geometry.padding,
    layOut: () => layOut(cells, links, grid, geometry),
    /** The same again and again with more room, until no label lies over another one. */
    makeRoom: (layout: DiagramLayout) => {
      // More arrows than authors may send would take too long.
      const rooms = links.length > LIMITS.diagramEdgesMax ? [] : MORE_ROOM;
      for (const { x, y } of rooms) {
        if (isReadable(layout)) break;
        const roomier = { ...geometry, gapX: geometry.gapX + x, gapY: geometry.gapY + y };
        layout = layOut(cells, links, gridOf(cells, links, roomier), roomier);
      }
      return layout;
    },
  };
}

/** Finished coordinates for one geometry. Authors make mistakes: whatever can't be drawn is left out. */
export function layoutDiagram(diagram: Diagram, geometry: DiagramGeometry, measure = estimateTextWidth) {
  const plan = planDiagram(sizeDiagram(diagram, geometry, measure), geometry);
  return plan.makeRoom(plan.layOut());
}

/** Arrows that begin or end together may share their way, and so may two opposite ones. */
const mayShare = (a: Link, b: Link) => a.from === b.from || a.to === b.to || (a.from === b.to && a.to === b.from);

/** Tells how much a route of this arrow would get mixed up with those that lie there. */
function mixUpsOf(link: Link, links: readonly Link[], routes: readonly LaidRoute[]) {
  const laidLinks = routes.map((route, index) => ({ ...links[index]!, route }));
  const others = laidLinks.filter((other) => !mayShare(link, other)).map(({ route }) => route);
  // Whoever shares the start of its way with one and the end with another seems to lead from the second to the first.
  const begun = laidLinks.filter(({ from, to }) => from === link.from && to !== link.to);
  const ended = laidLinks.filter(({ from, to }) => to === link.to && from !== link.from);
  const joined = begun.flatMap((first) =>
    ended
      .filter(({ from }) => from !== first.to && !links.some((one) => one.from === from && one.to === first.to))
      .map((second) => [first.route, second.route]),
  );
  return (route: LaidRoute) => {
    const joins = joined.some((both) => both.every((other) => looksLikeOne(route, other)));
    return mixUps(route, others) + (joins ? LOOKS_LIKE_ONE : 0);
  };
}

/** The first arrows find their way before the others are there, so those that are in each other's way try again. */
function layRoutes(links: readonly Link[], cells: readonly Cell[], grid: DiagramGrid, geometry: DiagramGeometry) {
  const routes: LaidRoute[] = [];
  const lay = ({ from, to }: Link, troubleOf: (route: LaidRoute) => number) => {
    const boxes = cells.filter((cell) => cell !== from && cell !== to);
    return laid(chooseRoute(from, to, { boxes, troubleOf }, grid, geometry));
  };
  for (const link of links) routes.push(lay(link, mixUpsOf(link, links, routes)));
  let areApart = true;
  for (const [index, link] of links.entries()) {
    const troubleOf = mixUpsOf(link, links, routes);
    if (troubleOf(routes[index]!) === 0) continue;
    areApart = false;
    routes[index] = lay(link, troubleOf);
  }
  // Those that still look like one keep to their own right, as opposite arrows do.
  return links.map((link, index): Arrow => {
    const route = routes[index]!;
    const keepsRight = link.isTwoWay || (!areApart && mixUpsOf(link, links, routes)(route) >= LOOKS_LIKE_ONE);
    return { ...link, keepsRight, route: keepsRight ? shiftToRight(route.path, TWO_WAY_SHIFT) : route.path };
  });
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
