// The markup of short texts: questions, answers, hints and explanations. They have code, bold, italics and formulas, but
// no links, and no backslashes that make a sign text.
import { withMath } from '../formulas/tex';

export type InlineSegment = { kind: 'code' | 'bold' | 'italic' | 'text'; text: string };

const SPAN = /`[^`\n]+`|\*\*[^*\n]+\*\*|\*[^*\s](?:[^*\n]*?[^*\s])?\*/g;

/** Program code has stars of its own: "a*b*c", "2**3**2", "/*x*\/". Bold inside a word is wanted: "m**o**rze". */
function isCode(span: string, before: string, after: string): boolean {
  if (span.startsWith('`')) return false;
  const isBold = span.startsWith('**');
  if (!isBold && (before === '*' || after === '*')) return true;
  const isLetter = /\p{L}/u;
  const touches = /[\p{L}\d/]/u;
  return touches.test(before) && touches.test(after) && !(isBold && isLetter.test(before) && isLetter.test(after));
}

function cutSpans(text: string): string[] {
  const parts: string[] = [];
  const search = new RegExp(SPAN);
  let end = 0;
  for (let match = search.exec(text); match; match = search.exec(text)) {
    const [span] = match;
    if (isCode(span, text.charAt(match.index - 1), text.charAt(search.lastIndex))) {
      search.lastIndex = match.index + 1;
      continue;
    }
    parts.push(text.slice(end, match.index), span);
    end = search.lastIndex;
  }
  return [...parts, text.slice(end)].filter(Boolean);
}

function toSegment(part: string): InlineSegment {
  const isIn = (mark: string) => part.length > 2 * mark.length && part.startsWith(mark) && part.endsWith(mark);
  if (isIn('`')) return { kind: 'code', text: part.slice(1, -1) };
  if (isIn('**')) return { kind: 'bold', text: withMath(part.slice(2, -2)) };
  if (isIn('*')) return { kind: 'italic', text: withMath(part.slice(1, -1)) };
  return { kind: 'text', text: withMath(part) };
}

export const inlineSegments = (text: string | null | undefined) => cutSpans(text ?? '').map(toSegment);

/** As it is read out. */
export const plainText = (text: string | null | undefined) =>
  inlineSegments(text)
    .map((segment) => segment.text)
    .join('');
