// Quotes and lists hold blocks of their own. A line below that lacks the mark or the indent still belongs to their last
// paragraph, unless it begins something new.
import {
  fenceOf,
  headingOf,
  indentOf,
  isBlank,
  isRule,
  isText,
  itemOf,
  mayInterrupt,
  outdent,
  quotedText,
  type ItemLine,
} from './lines';
import { skip, type Reader } from './reader';
import { startsTable } from './table';
import type { MarkdownListItem } from './types';

/**
 * An early exit for plain text comes first. `next` matters only for tables, as a header counts
 * only with dashes below it. An item numbered 2 or an empty bullet begins nothing here.
 */
function startsBlock(line: string, next: string | undefined): boolean {
  if (isText(line)) return false;
  const item = itemOf(line);
  return Boolean(
    fenceOf(line) ||
    headingOf(line) ||
    isRule(line) ||
    quotedText(line) !== null ||
    (item && mayInterrupt(item)) ||
    startsTable(line, next),
  );
}

/**
 * Takes marked lines and unmarked ones that begin no block, then parses them together through
 * `nested`. With "> a", "b", "# c" it passes on "a" and "b" and stops at the heading. A blank line
 * ends the quote.
 */
export const readQuote: Reader = ({ lines, at, line: first, nested }) => {
  if (quotedText(first) === null) return null;
  const next = skip(
    lines,
    at,
    (line, i) => quotedText(line) !== null || !(isBlank(line) || startsBlock(line, lines[i + 1])),
  );
  const quoted = lines.slice(at, next).map((line) => quotedText(line) ?? line);
  return { block: { kind: 'quote', blocks: nested(quoted) }, next };
};

/** The lines of one item, without its marker and indent. */
function itemLines(lines: readonly string[], at: number, { indent, textIndent, text }: ItemLine) {
  const inside = [text];
  for (let next = at + 1; ; next++) {
    const filled = skip(lines, next, isBlank);
    const line = lines[filled];
    if (line === undefined) return { inside, next };
    const indented = indentOf(line) > indent;
    // A line without indent flows on only directly below text, so after an empty item or a blank
    // line it ends the item.
    const flowsOn = filled === next && !isBlank(inside.at(-1) ?? '') && !itemOf(line);
    if (!indented && (!flowsOn || startsBlock(line, lines[next + 1]))) return { inside, next };
    // Blank lines count only once a line below them belongs to the item. Trailing ones are left to
    // the caller.
    for (; next < filled; next++) inside.push('');
    inside.push(indented ? outdent(line, Math.min(indentOf(line), textIndent)) : line.trim());
  }
}

const TASK = /^\[([ xX])\]\s+/;

export const readList: Reader = ({ lines, at, line, afterText, nested }) => {
  const first = itemOf(line);
  if (!first || (afterText && !mayInterrupt(first))) return null;
  const { indent, ordered, number } = first;
  const items: MarkdownListItem[] = [];
  let next = at;
  let item: ItemLine | null = first;
  // Another indent or a change between bullets and numbers ends this list, so "- a" and "1. b"
  // become two.
  while (item?.indent === indent && item.ordered === ordered) {
    // The box needs white space after it: "[ ]" alone stays text, and `task` is null.
    const [box = '', tick] = TASK.exec(item.text) ?? [];
    const read = itemLines(lines, skip(lines, next, isBlank), { ...item, text: item.text.slice(box.length) });
    items.push({ blocks: nested(read.inside), task: tick === undefined ? null : tick !== ' ' });
    next = read.next;
    item = itemOf(lines[skip(lines, next, isBlank)] ?? '');
  }
  return { block: { kind: 'list', ordered, start: number, items }, next };
};
