// A summary's markdown, taken apart: its sections, the tasks of a list, the words of a table.

import type { GlossaryEntry } from './outline';

export type SummarySection = { heading: string; body: string };

// Phones differ in what a literal may hold, so the class is built when it is needed.
const EMOJI_MARKS = new RegExp('[\\p{Extended_Pictographic}\\uFE0F\\u200D]', 'gu');

export const stripEmoji = (text: string) => text.replace(EMOJI_MARKS, '').replace(/\s+/g, ' ').trim();

const FENCE = /^\s*```/;
const RULE = /^\s*-{3,}\s*$/;
const HEADING = /^\s*#{1,2}\s+(.*)$/;
const BOLD_LINE = /^\s*\*\*([^*]+)\*\*\s*:?\s*$/;
const BOLD_LABEL = /^\s*\*\*([^*]{2,40})\*\*:\s+(\S.*)$/;

type Opening = { heading: string; first?: string };

/** The heading that a line is, and what stands on the same line after it. */
function openingOf(line: string): Opening | null {
  const heading = HEADING.exec(line)?.[1]?.replace(/[\s#]+$/, '') ?? BOLD_LINE.exec(line)?.[1];
  if (heading !== undefined) return { heading };
  const [, label, first] = BOLD_LABEL.exec(line) ?? [];
  return label === undefined ? null : { heading: label, first };
}

export function splitSections(markdown: string | null | undefined): SummarySection[] {
  const sections: SummarySection[] = [];
  let heading = '';
  let body: string[] = [];
  let isCode = false;
  const close = () => {
    const text = body.join('\n').trim();
    if (heading || text) sections.push({ heading, body: text });
    body = [];
  };
  for (const line of (markdown ?? '').replace(/\r\n/g, '\n').split('\n')) {
    const isFence = FENCE.test(line);
    if (isFence) isCode = !isCode;
    const opening = isFence || isCode ? null : openingOf(line);
    if (opening) {
      close();
      heading = stripEmoji(opening.heading).replace(/:$/, '');
      if (opening.first) body.push(opening.first);
    } else if (isFence || isCode || !RULE.test(line)) body.push(line);
  }
  close();
  return sections;
}

const ITEM = /^\s*(?:\d+[.)]|[-*•])\s+(.*)$/;

/** The items of the lists in a text, each on one line. */
export function listItems(text: string): string[] {
  const items: string[] = [];
  let isOpen = false;
  for (const line of text.split('\n')) {
    const item = ITEM.exec(line)?.[1];
    if (item !== undefined) {
      items.push(item.trim());
      isOpen = true;
    } else if (!line.trim()) isOpen = false;
    else if (isOpen && !line.trim().startsWith('#')) items.push(`${items.pop() ?? ''} ${line.trim()}`);
  }
  return items.map((item) => item.replace(/\*\*/g, '').trim()).filter(Boolean);
}

export const TABLE_LINE = /^\s*\|.+\|\s*$/;

/** The first two columns of the tables in a text, read as one table. */
export const tablePairs = (text: string): GlossaryEntry[] =>
  text
    .split('\n')
    .filter((line) => TABLE_LINE.test(line))
    // The heads, and the line below them.
    .slice(2)
    .flatMap((line) => {
      const [term, meaning] = line
        .trim()
        .replace(/^\||\|$/g, '')
        .split('|')
        .map((cell) => cell.trim());
      return term && meaning ? [[term, meaning] as const] : [];
    });
