import { fenceOf, skip, type Reader } from './lines';
import type { ColumnAlign } from './types';

/** The cells of a row. "\|" is a literal bar inside a cell. */
const splitRow = (line: string): string[] =>
  line
    .trim()
    .replace(/^\|/, '')
    .replace(/(?<!\\)\|$/, '')
    .split(/(?<!\\)\|/)
    .map((cell) => cell.replaceAll('\\|', '|').trim());

/** A header is only a table if the line below it consists of dashes. */
export const startsTable = (header: string, dashes: string | undefined) =>
  header.includes('|') && dashes !== undefined && splitRow(dashes).every((cell) => /^:?-+:?$/.test(cell));

const alignOf = (dashes: string): ColumnAlign => {
  if (dashes.endsWith(':')) return dashes.startsWith(':') ? 'center' : 'right';
  return dashes.startsWith(':') ? 'left' : null;
};

const isRow = (line: string) => line.includes('|') && !fenceOf(line);

export const readTable: Reader = ({ lines, at, line }) => {
  const dashes = lines[at + 1];
  if (dashes === undefined || !startsTable(line, dashes)) return null;
  const header = splitRow(line);
  const align = splitRow(dashes).map(alignOf);
  if (align.length !== header.length) return null;
  const next = skip(lines, at + 2, isRow);
  const rows = lines.slice(at + 2, next).map((row) => {
    const cells = splitRow(row);
    return header.map((_, column) => cells[column] ?? '');
  });
  return { block: { kind: 'table', header, align, rows }, next };
};
