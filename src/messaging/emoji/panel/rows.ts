// What the emoji panel lists: a header and its rows for each group, or what was found.

import { byGlyph, EMOJI_GROUPS, type EmojiRecord } from '../dataset';
import { search } from '../search';

const MAX_FOUND = 64;
const CELL_WIDTH = 44;
export const CELL_HEIGHT = 42;
export const HEADER_HEIGHT = 32;

/** One emoji to pick. A recent one may be missing from today's data. */
export type EmojiCell = { glyph: string; entry?: EmojiRecord };
export type EmojiPanelRow = { key: string; section: string; header?: string; cells: EmojiCell[] };

/** A section has the id of its tab. */
export const RECENT = 'recent';
export const RESULTS = 'results';
export const sectionOf = (group: number) => `g${group}`;
export const headerKey = (section: string) => `h-${section}`;

export const columnsFor = (width: number) => Math.min(16, Math.max(8, Math.floor(width / CELL_WIDTH)));

function rowsOf(section: string, cells: EmojiCell[], columns: number, header?: string): EmojiPanelRow[] {
  if (cells.length === 0) return [];
  const rows: EmojiPanelRow[] = header ? [{ key: headerKey(section), section, header, cells: [] }] : [];
  for (let first = 0; first < cells.length; first += columns)
    rows.push({ key: `r-${section}-${first}`, section, cells: cells.slice(first, first + columns) });
  return rows;
}

const cellOf = (entry: EmojiRecord): EmojiCell => ({ glyph: entry.e, entry });

type Content = { records: readonly EmojiRecord[]; query: string; recents: readonly string[]; columns: number };

export function panelRows({ records, query, recents, columns }: Content): EmojiPanelRow[] {
  if (records.length === 0) return [];
  if (query.trim() !== '') return rowsOf(RESULTS, search(query, MAX_FOUND).map(cellOf), columns);
  const used = recents.map((glyph) => ({ glyph, entry: byGlyph(glyph) }));
  return [
    ...rowsOf(RECENT, used, columns, 'Ostatnio używane'),
    ...EMOJI_GROUPS.flatMap(({ g, name }) =>
      rowsOf(sectionOf(g), records.filter((one) => one.g === g).map(cellOf), columns, name),
    ),
  ];
}

/** Where each row lies: the list draws what is in view without measuring the rest. */
export function layoutsOf(rows: readonly EmojiPanelRow[]) {
  let end = 0;
  return rows.map(({ header }, index) => {
    const length = header ? HEADER_HEIGHT : CELL_HEIGHT;
    end += length;
    return { index, length, offset: end - length };
  });
}

/** An emoji in the chosen skin tone. One that was used in another tone keeps it. */
export const inTone = ({ glyph, entry }: EmojiCell, tone: number) =>
  (tone > 0 && glyph === entry?.e && entry.v?.[tone - 1]) || glyph;
