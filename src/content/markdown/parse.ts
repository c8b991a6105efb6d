import { indentOf } from '../code/text';
import {
  closesFence,
  fenceOf,
  headingOf,
  isBlank,
  isRule,
  isText,
  outdent,
  underlineLevel,
  itemOf,
  mayInterrupt,
  quotedText,
  skip,
  type ItemLine,
  type Reader,
} from './lines';
import { slug } from './outline';
import { readTable, startsTable } from './table';
import type { MarkdownBlock, MarkdownListItem } from './types';

// Quotes and lists contain blocks of their own. A line below them without the mark or the indentation still belongs to
// their last paragraph, unless it starts a new block.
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

const readQuote: Reader = ({ lines, at, line: first, nested }) => {
  if (quotedText(first) === null) return null;
  const next = skip(
    lines,
    at,
    (line, index) => quotedText(line) !== null || !(isBlank(line) || startsBlock(line, lines[index + 1])),
  );
  const quoted = lines.slice(at, next).map((line) => quotedText(line) ?? line);
  return { block: { kind: 'quote', blocks: nested(quoted) }, next };
};

/** The lines of one list item, without its marker and indentation. */
function itemLines(lines: readonly string[], at: number, { indent, textIndent, text }: ItemLine) {
  const inside = [text];
  for (let next = at + 1; ; next++) {
    const filled = skip(lines, next, isBlank);
    const line = lines[filled];
    if (line === undefined) return { inside, next };
    const indented = indentOf(line) > indent;
    const flowsOn = filled === next && !isBlank(inside.at(-1) ?? '') && !itemOf(line);
    if (!indented && (!flowsOn || startsBlock(line, lines[next + 1]))) return { inside, next };
    for (; next < filled; next++) inside.push('');
    inside.push(indented ? outdent(line, Math.min(indentOf(line), textIndent)) : line.trim());
  }
}

const TASK = /^\[([ xX])\]\s+/;

const readList: Reader = ({ lines, at, line, afterText, nested }) => {
  const first = itemOf(line);
  if (!first || (afterText && !mayInterrupt(first))) return null;
  const { indent, ordered, number } = first;
  const items: MarkdownListItem[] = [];
  let next = at;
  let item: ItemLine | null = first;
  while (item?.indent === indent && item.ordered === ordered) {
    const [box = '', tick] = TASK.exec(item.text) ?? [];
    const read = itemLines(lines, skip(lines, next, isBlank), { ...item, text: item.text.slice(box.length) });
    items.push({ blocks: nested(read.inside), task: tick === undefined ? null : tick !== ' ' });
    next = read.next;
    item = itemOf(lines[skip(lines, next, isBlank)] ?? '');
  }
  return { block: { kind: 'list', ordered, start: number, items }, next };
};

/** Anything nested deeper is plain text. Without a limit, a line of a thousand ">" would crash the app. */
const MAX_DEPTH = 16;

const paragraph = (text: string): MarkdownBlock => ({ kind: 'paragraph', text });
const heading = (level: number, text: string): MarkdownBlock => ({ kind: 'heading', level, text, id: slug(text) });

/** Joins the lines of a paragraph, except after a line that ends with a backslash or two spaces. */
const flow = (lines: readonly string[]) =>
  lines
    .map((line, index) => {
      const text = line.replace(/\\$/, '').trim();
      if (index === lines.length - 1) return text;
      return text + (line.endsWith('\\') || line.endsWith('  ') ? '\n' : ' ');
    })
    .join('');

const readCode: Reader = ({ lines, at, line }) => {
  const fence = fenceOf(line);
  if (!fence) return null;
  const end = skip(lines, at + 1, (inside) => !closesFence(inside, fence.run));
  const code = lines.slice(at + 1, end).map((inside) => outdent(inside, fence.indent));
  return { block: { kind: 'code', lang: fence.lang, code: code.join('\n') }, next: end + 1 };
};

const readHeading: Reader = ({ at, line }) => {
  const found = headingOf(line);
  return found && { block: heading(found.level, found.text), next: at + 1 };
};

const readRule: Reader = ({ at, line }) => (isRule(line) ? { block: { kind: 'hr' }, next: at + 1 } : null);

/** The first reader that recognizes the line takes it. */
const FLAT_READERS = [readCode, readHeading, readRule, readTable];
const READERS = [...FLAT_READERS, readQuote, readList];

function parseLines(lines: readonly string[], depth = 0): MarkdownBlock[] {
  const readers = depth < MAX_DEPTH ? READERS : FLAT_READERS;
  const nested = (inside: string[]) => parseLines(inside, depth + 1);
  const blocks: MarkdownBlock[] = [];
  let text: string[] = [];
  const endText = (toBlock = paragraph) => {
    if (text.length > 0) blocks.push(toBlock(flow(text)));
    text = [];
  };

  let at = 0;
  while (at < lines.length) {
    const line = lines[at] ?? '';
    const afterText = text.length > 0;
    const level = afterText ? underlineLevel(line) : null;
    let read: ReturnType<Reader> = null;
    if (isBlank(line)) endText();
    else if (level) endText((title) => heading(level, title));
    else {
      if (!isText(line)) for (const reader of readers) read ??= reader({ lines, at, line, afterText, nested });
      if (read) endText();
      else text.push(line);
    }
    if (read) blocks.push(read.block);
    at = read?.next ?? at + 1;
  }
  endText();
  return blocks;
}

/** Parses the markdown of lesson texts. It accepts any text, and treats HTML as plain text. */
export const parseMarkdown = (text: string | null | undefined) => parseLines((text ?? '').split(/\r\n?|\n/));
