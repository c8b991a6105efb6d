import type { DiagramGeometry } from './geometry';
import type { Cell, Link } from './sizing';

/** The columns or the rows of a diagram, from the first to the last. */
export type Track = {
  starts: number[];
  sizes: number[];
  /** After each but the last. */
  gaps: number[];
};

export type DiagramGrid = { columns: Track; rows: Track };

const sizesOf = (cells: readonly Cell[], place: 'column' | 'row', size: 'width' | 'height') => {
  const sizes: number[] = [];
  for (const cell of cells) sizes[cell[place]] = Math.max(sizes[cell[place]] ?? 0, cell[size]);
  return sizes;
};

function trackOf(sizes: number[], gaps: number[]): Track {
  let end = 0;
  const starts = sizes.map((size, index) => {
    const start = end;
    end += size + (gaps[index] ?? 0);
    return start;
  });
  return { starts, sizes, gaps };
}

function widen(gaps: number[], a: number, b: number, room: number) {
  const place = Math.min(a, b);
  gaps[place] = Math.max(gaps[place] ?? 0, room);
}

/** Sizes rows and columns by their content, with room between neighbours for the labels of their arrows. */
export function gridOf(cells: readonly Cell[], links: readonly Link[], geometry: DiagramGeometry): DiagramGrid {
  const widths = sizesOf(cells, 'column', 'width');
  const heights = sizesOf(cells, 'row', 'height');
  const gapsX = widths.slice(1).fill(geometry.gapX);
  const gapsY = heights.slice(1).fill(geometry.gapY);

  for (const { from, to, label } of links) {
    if (!label) continue;
    if (from.row === to.row && Math.abs(from.column - to.column) === 1) {
      widen(gapsX, from.column, to.column, label.width + 2 * geometry.arrow + 8);
    } else if (Math.abs(from.row - to.row) === 1) {
      widen(gapsY, from.row, to.row, label.height + geometry.arrow + 16);
    }
  }
  return { columns: trackOf(widths, gapsX), rows: trackOf(heights, gapsY) };
}

const sum = (sizes: readonly number[]) => sizes.reduce((total, size) => total + size, 0);
export const lengthOf = ({ sizes, gaps }: Track) => sum(sizes) + sum(gaps);

export const middleOf = ({ starts, sizes }: Track, place: number) => (starts[place] ?? 0) + (sizes[place] ?? 0) / 2;

/** The free lanes before and after a row or a column. */
export function lanesBeside({ starts, sizes, gaps }: Track, place: number, outerGap: number): number[] {
  const start = starts[place] ?? 0;
  return [start - (gaps[place - 1] ?? outerGap) / 2, start + (sizes[place] ?? 0) + (gaps[place] ?? outerGap) / 2];
}
