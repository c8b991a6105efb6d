/*
 * Checks the parser from text to blocks, together with the outline and the reading time. The
 * blocks are first written as one short string, so that a whole nested tree compares with a single
 * line. Separate tests cover what that string leaves out, such as column alignment and heading
 * ids, and the time needed for very long input.
 */
import { describe, expect, test } from 'vitest';
import { outline, readingMinutes } from './outline';
import { parseMarkdown } from './parse';
import type { MarkdownBlock, MarkdownListItem } from './types';

/** Blocks in short: one line each, with what is inside in brackets. */
const short = (blocks: MarkdownBlock[]): string => blocks.map(shortBlock).join(' ');
/**
 * An item without a box gets no prefix, which keeps it apart from an unticked one.
 */
const shortItem = ({ blocks, task }: MarkdownListItem) =>
  `${task === null ? '' : task ? '[x]' : '[ ]'}${short(blocks)}`;

/**
 * Calls itself through `short` for quotes and lists, so brackets nest as the blocks do: "- a" with
 * "- b" indented below it gives "ul(p(a) ul(p(b)))".
 */
function shortBlock(block: MarkdownBlock): string {
  switch (block.kind) {
    case 'paragraph':
      return `p(${block.text})`;
    case 'heading':
      return `h${block.level}(${block.text})`;
    case 'code':
      return `code:${block.lang}(${block.code})`;
    case 'hr':
      return 'hr';
    case 'table':
      // Bars separate cells and slashes separate rows, with the header first. A bar can also be
      // part of a cell: "4|5|" in the table case below is the cell "4|5" and an empty one that
      // fills the row up.
      return `table(${[block.header, ...block.rows].map((row) => row.join('|')).join('/')})`;
    case 'quote':
      return `quote(${short(block.blocks)})`;
    case 'list':
      return `${block.ordered ? `ol${block.start}` : 'ul'}(${block.items.map(shortItem).join(', ')})`;
  }
}

describe('blocks', () => {
  // Each case has a name, the markdown and the expected short form. Many pairs differ in one
  // detail, such as "1." and "2." below a text, so a change to one rule of the readers shows up in
  // the case next to it.
  test.each<[string, string, string]>([
    ['nothing', '\n  \n', ''],
    ['lines of any system flow together', 'a\r\nb\rc', 'p(a b c)'],
    ['two spaces or a backslash break the line', 'a  \nb\\\nc', 'p(a\nb\nc)'],
    ['a heading of nothing', '#', 'h1()'],
    ['a closed heading', '## Pętle # 2 ##', 'h2(Pętle # 2)'],
    ['a sign at a word', '# Język C#', 'h1(Język C#)'],
    ['no headings', '#a\n\n####### a', 'p(#a) p(####### a)'],
    ['underlined headings', 'a\n===\n\nb\nc\n--', 'h1(a) h2(b c)'],
    ['rules', '---\n***\n_ _ _\n* * *\n--', 'hr hr hr hr p(--)'],
    ['a rule right below a text', 'a\n- - -', 'p(a) hr'],
    ['a rule right below a list', '* a\n* * *\nb', 'ul(p(a)) hr p(b)'],
    ['a bullet ends a text', 'a\n- b', 'p(a) ul(p(b))'],
    ['so does the number 1', 'a\n1. b', 'p(a) ol1(p(b))'],
    ['but not 2', 'ma\n2. miejsce', 'p(ma 2. miejsce)'],
    ['a list from 3', '3) a\n4) b', 'ol3(p(a), p(b))'],
    ['a decimal number', '1.5 kg', 'p(1.5 kg)'],
    ['tasks', '- [x] a\n- [ ] b\n- [ ]', 'ul([x]p(a), [ ]p(b), p([ ]))'],
    ['a list in a list', '- a\n  - b\n- c', 'ul(p(a) ul(p(b)), p(c))'],
    ['two paragraphs in an item', '- a\n\n  b', 'ul(p(a) p(b))'],
    ['a paragraph after the list', '- a\n\nb', 'ul(p(a)) p(b)'],
    ['items with space between them', '- a\n\n- b', 'ul(p(a), p(b))'],
    ['a text that goes on below its item', '- a\nb\n# c', 'ul(p(a b)) h1(c)'],
    ['an empty item', '- \na', 'ul() p(a)'],
    ['bullets, then numbers', '- a\n1. b', 'ul(p(a)) ol1(p(b))'],
    ['code in an item', '- a\n\n  ```\n  b\n\n\n    c\n  ```\n- d', 'ul(p(a) code:(b\n\n\n  c), p(d))'],
    ['a table', 'a|b\n:-|-:\n1|2|3\n4\\|5|\n|6\n7', 'table(a|b/1|2/4|5|/6|) p(7)'],
    ['no table', 'a|b\n---', 'h2(a|b)'],
    ['a row that looks like a heading', '|a|\n|-|\n# b|c', 'table(a/# b)'],
    ['a text that goes on below its quote', '> a\nb', 'quote(p(a b))'],
    ['two quotes', '> a\n\n> b', 'quote(p(a)) quote(p(b))'],
    ['a quote and a list in it', '> a\n> - b\n# c', 'quote(p(a) ul(p(b))) h1(c)'],
    ['code', '```JS x\na\n``` b\n```~', 'code:js(a\n``` b)'],
    ['code between other signs', '~~~\na\n```\n~~~~', 'code:(a\n```)'],
    ['indented code', '  ```\n    a\nb\n  ```', 'code:(  a\nb)'],
    ['code without an end', 'a\n```\nb\n\nc', 'p(a) code:(b\n\nc)'],
    ['an indent alone is no code', '    a', 'p(a)'],
  ])('%s', (_, text, blocks) => {
    expect(short(parseMarkdown(text))).toBe(blocks);
  });

  test('columns keep their alignment, headings get an id', () => {
    expect(parseMarkdown('|a|b|c|d|\n|:-|-:|:-:|-|')).toMatchObject([{ align: ['left', 'right', 'center', null] }]);
    // The signs go first and leave runs of spaces behind; each run then becomes one hyphen. That
    // is why the double space and the removed dash leave no double hyphens.
    expect(parseMarkdown('# Typ: `List` w  C# — żółć!')).toMatchObject([{ id: 'typ-list-w-c-żółć' }]);
  });

  // The quotes and bullets would nest 5000 deep without the parser's depth limit. The others are
  // long runs on which a pattern could backtrack or a loop could start over for each line.
  test.each([
    ['quotes', '>'.repeat(5000)],
    ['bullets', '- '.repeat(5000)],
    ['backticks', '`a``'.repeat(10_000)],
    ['empty lines', `- a${'\n'.repeat(50_000)}b`],
    ['spaces', `# a${' '.repeat(50_000)}b\n- ${' '.repeat(50_000)}|\n~~~${'a '.repeat(20_000)}\``],
  ])('takes any number of %s at once', (_, text) => {
    const began = performance.now();
    expect(parseMarkdown(text)).not.toHaveLength(0);
    // Work that grows with the square of the length would take over a billion steps for 50,000
    // characters, far beyond this limit.
    expect(performance.now() - began).toBeLessThan(500);
  });
});

// "### b" is too deep and "# c" is inside a quote, yet both blocks still count as places, so "d"
// has index 3.
test('the outline has the headings up to a level, with their places', () => {
  const blocks = parseMarkdown('# a\n### b\n> # c\n\n## d');
  expect(outline(blocks, 2)).toEqual([
    { index: 0, level: 1, text: 'a', id: 'a' },
    { index: 3, level: 2, text: 'd', id: 'd' },
  ]);
});

test('reading takes a minute at least', () => {
  // Half a minute rounds up: 1350 / 900 is 1.5 and gives 2, while 1349 stays just below. An empty
  // text would give 0 and is raised to 1.
  expect([0, 1349, 1350].map((length) => readingMinutes('a'.repeat(length)))).toEqual([1, 1, 2]);
});
