// What a single line is. The patterns stay linear: a text from outside may hold a line of any length.

export const isBlank = (line: string) => line.trim() === '';

/** Nothing else begins with a letter: this spares most lines all other patterns. */
export const isText = (line: string) => /^\s*[^\s`~#>*+_|\d-]/.test(line) && !line.includes('|');

const TAB_COLUMNS = 4;
const columnsOf = (blank: string) => (blank === '\t' ? TAB_COLUMNS : 1);

/** The columns before the first character that is neither a space nor a tab. */
export function indentOf(line: string): number {
  let columns = 0;
  for (let i = 0; line[i] === ' ' || line[i] === '\t'; i++) columns += columnsOf(line[i]!);
  return columns;
}

/** The line without its first columns, as far as they are blank. */
export function outdent(line: string, columns: number): string {
  let start = 0;
  for (let gone = 0; gone < columns && (line[start] === ' ' || line[start] === '\t'); start++)
    gone += columnsOf(line[start]!);
  return line.slice(start);
}

export function fenceOf(line: string) {
  const [, blank = '', run, rest = ''] = /^(\s*)(`{3,}|~{3,})([^]*)$/.exec(line) ?? [];
  if (!run || rest.includes('`')) return null;
  return { run, indent: blank.length, lang: /^\S*/.exec(rest.trimStart())![0].toLowerCase() };
}

export function closesFence(line: string, run: string): boolean {
  const text = line.trim();
  return text.startsWith(run) && /^[`~]+$/.test(text);
}

/** "## Heading", with or without a closing row of "#". */
export function headingOf(line: string) {
  const [, marks, text = ''] = /^\s{0,3}(#{1,6})(?:[ \t]+([^]*))?$/.exec(line) ?? [];
  return marks ? { level: marks.length, text: text.replace(/(?<![ \t])[ \t]+#+[ \t]*$/, '').trim() } : null;
}

/** A line of "=" or "-" makes a heading of the text above it. */
export function underlineLevel(line: string): 1 | 2 | null {
  const [, marks] = /^\s{0,3}(=+|-+)\s*$/.exec(line) ?? [];
  if (!marks) return null;
  return marks.startsWith('=') ? 1 : 2;
}

export const isRule = (line: string) => /^\s{0,3}([-*_])(?:\s*\1){2,}\s*$/.test(line);

export const quotedText = (line: string) => /^\s{0,3}>\s?([^]*)$/.exec(line)?.[1] ?? null;

export type ItemLine = {
  indent: number;
  /** Where the item's own text begins, in columns. */
  textIndent: number;
  ordered: boolean;
  /** 1 for a bullet. */
  number: number;
  text: string;
};

export function itemOf(line: string): ItemLine | null {
  const [, marker, gap = '', text = ''] = /^\s*([-*+]|\d{1,9}[.)])(\s+)([^]*)$/.exec(line) ?? [];
  // "* * *" would be one, too.
  if (!marker || isRule(line)) return null;
  const indent = indentOf(line);
  const textIndent = indent + marker.length + (gap.length > 4 ? 1 : gap.length);
  const ordered = marker.length > 1;
  return { indent, textIndent, ordered, number: ordered ? Number.parseInt(marker, 10) : 1, text };
}

/** In the middle of a text, a line that begins with "2." is no list. */
export const mayInterrupt = ({ number, text }: ItemLine) => number === 1 && !isBlank(text);
