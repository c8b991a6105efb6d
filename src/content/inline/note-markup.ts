// The markup inside a text of a note: code, links, bold, italics and formulas. A backslash escapes any of it.

import { hide, hideEscapes, showHidden } from '../escapes';
import { readMath } from '../formulas';
import { hidePowers } from './powers';
import { isLiteral } from './short-markup';

/** Code and links can be bold, but not italic. */
export type InlineRun = { text: string; bold?: true; italic?: true; code?: true; url?: string };

const DISPLAY_MATH = /\$\$([^]+?)\$\$/g;
/**
 * Dollar signs of prices don't start a formula, as in "20$, a 3$.", and neither do those before a space. But "2$\pi$r"
 * contains one.
 */
const INLINE_MATH = /\$(?!\s|(?<=\d\$)[-–—.,:;?!)\]”"'*/=…+·×÷<>≤≥≈≠→~&])([^$\n]*?[^\s$])\$(?!\d)/g;

export const replaceMath = (text: string, read: typeof readMath) =>
  text.replace(DISPLAY_MATH, read).replace(INLINE_MATH, read);

/** Reads the formulas and nothing else. Views don't need it: `inlineRuns` reads all of the markup. */
export const noteMath = (text: string) => replaceMath(text, readMath);

/** Stars inside a formula are no markup, as in "$2*3*4$". But "**5$** i **6$**" are two prices in bold. */
const MARKS_BOLD = /^\*|\*\*|(?<!\^)\*$/;
const hideMath = (text: string) =>
  replaceMath(text, (span, tex, at, whole) =>
    MARKS_BOLD.test(tex) ? span : readMath(span, tex, at, whole).replaceAll('*', hide('*')),
  );

const ESCAPE = /\\[^]/;
const CODE = /`([^`\n]+)`/;
const TITLE = /(?:\s+(?:"[^"\n]*"|'[^'\n]*'|\([^()\n]*\)))?/;
const TARGET = /(?:https?:\/\/|mailto:)(?:[^\s()<>]|\([^\s()]*\))+/;
const LINK = new RegExp(`\\[([^\\]\\n]{1,300})\\]\\(<?(${TARGET.source})>?${TITLE.source}\\s*\\)`);
const ADDRESS = /<(https?:\/\/[^\s<>]+|[^\s<>@]+@[^\s<>@]+)>/;
/** The earliest match wins, and at the same position the first of these. */
const MARKUP = new RegExp([ESCAPE, CODE, LINK, ADDRESS].map(({ source }) => source).join('|'), 'g');

/** The app doesn't open email links, so their address is shown as text. */
function mailText(label: string | undefined, target: string): string {
  const address = target.replace(/^mailto:|\?.*$/g, '');
  return label === undefined || label === address ? address : `${label} (${address})`;
}

/** Separates code and links from the text between them, which is parsed later. */
function cutMarkup(text: string): (string | InlineRun)[] {
  const pieces: (string | InlineRun)[] = [];
  let between = '';
  let end = 0;
  for (const { 0: markup, 1: code, 2: label, 3: linked, 4: address, index } of text.matchAll(MARKUP)) {
    between += text.slice(end, index);
    end = index + markup.length;
    const target = linked ?? address;
    if (code) pieces.push(between, { text: code, code: true });
    else if (target?.startsWith('http')) pieces.push(between, { text: label ?? target, url: target });
    else {
      between += target ? mailText(label, target) : markup;
      continue;
    }
    between = '';
  }
  return [...pieces, between + text.slice(end)];
}

/** Separates the star of an italic text from the stars of the bold text around it. */
const APART = '\uE0FF';

/** Splits a text at the marks for bold. */
const cutBold = (text: string) =>
  hidePowers(hideMath(hideEscapes(text)))
    .replace(/\*\*\*([^*\n]+)\*\*\*/g, `**${APART}*$1*${APART}**`)
    .split('**');

const ITALIC = /(\*[^*\s](?:[^*\n]*?[^*\s])?\*)/;
const ITALICS = new RegExp(ITALIC, 'g');

const hideProducts = (text: string) =>
  text.replace(ITALICS, (span, _, at: number) =>
    isLiteral(span, text.charAt(at - 1), text.charAt(at + span.length)) ? span.replaceAll('*', hide('*')) : span,
  );

const toRuns = (text: string): InlineRun[] =>
  hideProducts(text)
    .split(ITALIC)
    .flatMap((part) => {
      const italic = part.length > 2 && part.startsWith('*') && part.endsWith('*');
      const shown = showHidden((italic ? part.slice(1, -1) : part).replaceAll(APART, ''));
      return shown ? [{ text: shown, ...(italic && { italic }) }] : [];
    });

const isPlain = ({ code, url }: InlineRun) => !code && !url;

export function inlineRuns(text: string | null | undefined): InlineRun[] {
  const pieces = cutMarkup(text ?? '').map((piece) => (typeof piece === 'string' ? cutBold(piece) : piece));
  const marks = pieces.reduce((sum, piece) => sum + (Array.isArray(piece) ? piece.length - 1 : 0), 0);
  const runs: InlineRun[] = [];
  let bold = false;
  let mark = 0;

  const add = (run: InlineRun) => {
    const last = runs.at(-1);
    const next: InlineRun = { ...run, ...(bold && { bold }) };
    if (last && isPlain(last) && isPlain(next) && last.bold === next.bold && last.italic === next.italic)
      last.text += next.text;
    else runs.push(next);
  };

  for (const piece of pieces) {
    if (!Array.isArray(piece)) {
      add(piece);
      continue;
    }
    piece.forEach((part, index) => {
      if (index > 0) {
        mark++;
        // With an odd number of marks the last one has no partner, so it is text.
        if (mark === marks && marks % 2 === 1) add({ text: '**' });
        else bold = !bold;
      }
      toRuns(part).forEach(add);
    });
  }
  return runs;
}
