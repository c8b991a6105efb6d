import { BESIDE_LINE, TWO_WAY_SHIFT, type DiagramGeometry } from './geometry';
import type { Cell, Link } from './sizing';

/** The columns or the rows of a diagram, from the first to the last. */
export type Track = {
  starts: number[];
  sizes: number[];
  /** After each but the last. */
  gaps: number[];
  /** How far the lanes around the grid are from the first and from the last. */
  margins: [before: number, after: number];
};

export type DiagramGrid = { columns: Track; rows: Track };

const sizesOf = (cells: readonly Cell[], place: 'column' | 'row', size: 'width' | 'height') => {
  const sizes: number[] = [];
  for (const cell of cells) sizes[cell[place]] = Math.max(sizes[cell[place]] ?? 0, cell[size]);
  return sizes;
};

/** How far the label of one of two opposite arrows is from the line between them. */
const BESIDE_PAIR = TWO_WAY_SHIFT + BESIDE_LINE;

/** `reaches` says how far labels stick out from the middle of a row or column. The lanes around the grid avoid them. */
function trackOf(sizes: number[], gaps: number[], reaches: number[], outerGap: number): Track {
  let end = 0;
  const starts = sizes.map((size, index) => {
    const start = end;
    end += size + (gaps[index] ?? 0);
    return start;
  });
  // Opposite arrows may run there too, and even the nearer one has to be farther from the label than its own.
  const marginAt = (place: number) => {
    const overhang = (reaches[place] ?? 0) - (sizes[place] ?? 0) / 2;
    return Math.max(outerGap / 2, overhang + Math.max(outerGap / 2, BESIDE_PAIR + 1));
  };
  return { starts, sizes, gaps, margins: [marginAt(0), marginAt(sizes.length - 1)] };
}

function widen(lengths: number[], place: number, room: number) {
  lengths[place] = Math.max(lengths[place] ?? 0, room);
}

/** Sizes rows and columns by their content, with room between neighbours for the labels of their arrows. */
export function gridOf(cells: readonly Cell[], links: readonly Link[], geometry: DiagramGeometry): DiagramGrid {
  const widths = sizesOf(cells, 'column', 'width');
  const heights = sizesOf(cells, 'row', 'height');
  const gapsX = widths.slice(1).fill(geometry.gapX);
  const gapsY = heights.slice(1).fill(geometry.gapY);
  const reachesX: number[] = [];
  const reachesY: number[] = [];

  for (const { from, to, label, isTwoWay } of links) {
    if (!label) continue;
    const reachOf = (length: number) => (isTwoWay ? BESIDE_PAIR + length : length / 2);
    if (from.row === to.row && Math.abs(from.column - to.column) === 1) {
      widen(gapsX, Math.min(from.column, to.column), label.width + 2 * geometry.arrow + 8);
      widen(reachesY, from.row, reachOf(label.height));
    } else if (Math.abs(from.row - to.row) === 1) {
      widen(gapsY, Math.min(from.row, to.row), label.height + geometry.arrow + 16);
      if (from.column === to.column) widen(reachesX, from.column, reachOf(label.width));
    }
  }
  return {
    columns: trackOf(widths, gapsX, reachesX, geometry.gapX),
    rows: trackOf(heights, gapsY, reachesY, geometry.gapY),
  };
}

const sum = (sizes: readonly number[]) => sizes.reduce((total, size) => total + size, 0);
export const lengthOf = ({ sizes, gaps }: Track) => sum(sizes) + sum(gaps);

export const middleOf = ({ starts, sizes }: Track, place: number) => (starts[place] ?? 0) + (sizes[place] ?? 0) / 2;

/** The free lanes before and after a row or a column. */
export function lanesBeside({ starts, sizes, gaps, margins }: Track, place: number): number[] {
  const start = starts[place] ?? 0;
  const end = start + (sizes[place] ?? 0);
  const [before, after] = [gaps[place - 1], gaps[place]];
  return [
    start - (before === undefined ? margins[0] : before / 2),
    end + (after === undefined ? margins[1] : after / 2),
  ];
}
