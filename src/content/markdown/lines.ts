// Recognizes single lines. All patterns run in linear time, because texts from outside may have lines of any length.

import { indentOf } from '../code/text';
import type { MarkdownBlock } from './types';

export const isBlank = (line: string) => line.trim() === '';

/** Only plain text starts with a letter. This quick check saves most lines from all the other patterns. */
export const isText = (line: string) => /^\s*[^\s`~#>*+_|\d-]/.test(line) && !line.includes('|');

/** Removes up to `columns` columns of leading white space. */
export function outdent(line: string, columns: number): string {
  let start = 0;
  for (let gone = 0; gone < columns && (line[start] === ' ' || line[start] === '\t'); start++)
    gone += indentOf(line[start]!);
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
  /** The column at which the item's text starts. */
  textIndent: number;
  ordered: boolean;
  /** 1 for a bullet. */
  number: number;
  text: string;
};

export function itemOf(line: string): ItemLine | null {
  const [, marker, gap = '', text = ''] = /^\s*([-*+]|\d{1,9}[.)])(\s+)([^]*)$/.exec(line) ?? [];
  // "* * *" is a rule, though it looks like an item.
  if (!marker || isRule(line)) return null;
  const indent = indentOf(line);
  const textIndent = indent + marker.length + (gap.length > 4 ? 1 : gap.length);
  const ordered = marker.length > 1;
  return { indent, textIndent, ordered, number: ordered ? Number.parseInt(marker, 10) : 1, text };
}

/** Inside a paragraph, a line that starts with "2." doesn't start a list. */
export const mayInterrupt = ({ number, text }: ItemLine) => number === 1 && !isBlank(text);

export type Place = {
  lines: readonly string[];
  at: number;
  /** The line at that index. */
  line: string;
  /** The line directly follows a paragraph. */
  afterText: boolean;
  /** Reads the blocks of a quote or a list item. */
  nested: (lines: string[]) => MarkdownBlock[];
};

/** Reads one kind of block, or returns null. `next` is the index after the block. */
export type Reader = (place: Place) => { block: MarkdownBlock; next: number } | null;

/** The index of the first line from here on that doesn't pass, or the end. */
export function skip(lines: readonly string[], from: number, passes: (line: string, at: number) => boolean): number {
  let at = from;
  while (at < lines.length && passes(lines[at]!, at)) at++;
  return at;
}
