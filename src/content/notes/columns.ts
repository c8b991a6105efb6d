type ColumnWidthOptions = { min?: number; max?: number; perChar?: number };

/** From this length on, a text wraps rather than widens its column. */
const WRAPS_AT = 22;
const CELL_MARGINS = 20;
/** Code and bold letters are wider. */
const CODE = 1.12;
const HEADER = 1.15;

const largest = (sizes: readonly number[]) => sizes.reduce((most, size) => Math.max(most, size), 0);

/** How wide the columns of a table are, going by their longest words and texts. */
export function columnWidths(
  header: readonly string[],
  rows: readonly (readonly string[])[],
  { min = 84, max = 200, perChar = 7.2 }: ColumnWidthOptions = {},
): number[] {
  const widthOf = (cell: string, stretch: number) => {
    const text = cell.replace(/\*\*|`/g, '');
    const longestWord = largest(text.split(/\s+/).map((word) => word.length));
    const letters = Math.max(Math.min(text.length, WRAPS_AT), longestWord + 1);
    return letters * perChar * stretch * (cell.includes('`') ? CODE : 1);
  };
  return header.map((title, column) => {
    const cells = rows.map((row) => widthOf(row[column] ?? '', 1));
    const widest = largest([widthOf(title, HEADER), ...cells]) + CELL_MARGINS;
    return Math.round(Math.min(max, Math.max(min, widest)));
  });
}
