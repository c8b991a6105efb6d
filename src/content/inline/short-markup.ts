// The markup of short texts: questions, their options, hints and explanations. They have code, bold, italics and
// formulas, but no links and no backslash escapes.

import { hide, showHidden } from '../escapes';
import { withMath } from '../formulas';
import { hidePowers } from './powers';

export type InlineSegment = { kind: 'code' | 'bold' | 'italic' | 'text'; text: string };

const SPAN = /`[^`\n]+`|\*\*[^*\n]+\*\*|\*[^*\s](?:[^*\n]*?[^*\s])?\*/g;

/** Whole words between stars, in a sentence that was mistaken for code: "*Pan Tadeusz* (1834)". */
const WORDS = /^\*+(?![\s*,;.:)\]}=])[^;]*(?<![\s*,;([{=+/-])\*+$/;

const isLetter = (sign: string) => /\p{L}/u.test(sign);
const isOfWord = (sign: string) => /[\p{L}\d]/u.test(sign);

/** Whether stars belong to program code: "a*b*c", "(a)*b*(c)", "/*x*\/". Bold inside a word is markup: "m**o**rze". */
export function isLiteral(span: string, before: string, after: string, isCode = false): boolean {
  if (span.startsWith('`')) return false;
  const isBold = span.startsWith('**');
  if (!isBold && (before === '*' || after === '*')) return true;
  if (isCode) return !(WORDS.test(span) && /^[\s(]?$/.test(before) && /^[\s).,:;?!]?$/.test(after));
  // "a*b to nie 2*(a+b)": italics never start or end inside a word if they span several words.
  if (!isBold && /\s/.test(span) && (isOfWord(before) || isOfWord(after))) return true;
  const touches = /[\p{L}\d/)\]]/u.test(before) && /[\p{L}\d/([]/u.test(after);
  return touches && !(isBold && isLetter(before) && isLetter(after));
}

function cutSpans(text: string, isCode: boolean): string[] {
  const parts: string[] = [];
  const search = new RegExp(SPAN);
  let end = 0;
  for (let match = search.exec(text); match; match = search.exec(text)) {
    const [span] = match;
    if (isLiteral(span, text.charAt(match.index - 1), text.charAt(search.lastIndex), isCode)) {
      search.lastIndex = match.index + 1;
      continue;
    }
    parts.push(text.slice(end, match.index), span);
    end = search.lastIndex;
  }
  return [...parts, text.slice(end)].filter(Boolean);
}

function toSegment(part: string): InlineSegment {
  // Answers such as "***" and "****" would look alike.
  if (/^[*\s]+$/.test(part)) return { kind: 'text', text: part };
  const isIn = (mark: string) => part.length > 2 * mark.length && part.startsWith(mark) && part.endsWith(mark);
  if (isIn('`')) return { kind: 'code', text: part.slice(1, -1) };
  if (isIn('**')) return { kind: 'bold', text: withMath(part.slice(2, -2)) };
  if (isIn('*')) return { kind: 'italic', text: withMath(part.slice(1, -1)) };
  return { kind: 'text', text: withMath(part) };
}

/** Two formulas such as "$z^*$" would put what stands between them in italics. "2^*n*" has an exponent in italics. */
const hideRaised = (text: string) => text.replace(/(\^\{?)\*(?!\*|[+−-]?[\p{L}\d][^\s*^]*\*)/gu, `$1${hide('*')}`);

/** `isCode` means that the whole text is shown as code. */
export const inlineSegments = (text: string | null | undefined, isCode = false) =>
  cutSpans(hidePowers(hideRaised(text ?? '')), isCode)
    .map(toSegment)
    .map((segment) => ({ ...segment, text: showHidden(segment.text) }));

/** The text without its markup, as screen readers read it. */
export const plainText = (text: string | null | undefined, isCode = false) =>
  inlineSegments(text, isCode)
    .map((segment) => segment.text)
    .join('');

/** A line of an explanation. `n` is the number of a list item. */
type LineBlock = { kind: 'h' | 'li' | 'p'; text: string; n?: string };

function toBlock(line: string): LineBlock {
  const [, heading] = /^#{1,6}\s+([^]+)$/.exec(line) ?? [];
  if (heading) return { kind: 'h', text: heading };
  const [, n, item] = /^(?:[-*•]|(\d+)[.)])\s+([^]+)$/.exec(line) ?? [];
  if (item) return { kind: 'li', text: item, ...(n && { n }) };
  return { kind: 'p', text: line };
}

/** In explanations every line is a block of its own. */
export const blocks = (text: string | null | undefined): LineBlock[] =>
  (text ?? '')
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean)
    .map(toBlock);
