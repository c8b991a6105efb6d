// Two stars mean a power in "x**2" and "(a+b)**n", but bold in "**a)**2" and "H**2**O".

import { hide } from '../escapes';

const STARS = hide('*').repeat(2);

// Each pattern begins with the stars: to look back from every letter of a long paragraph takes a phone long.

/** "a ** 2", and the first stars of "operator ** to **potęga**". */
const APART = /\*\*(?<=[\p{L}\d)] \*\*)(?= \d)|\*\*(?<=(?<!\s\*\*\s[^*\n]*)\s\*\*)(?=\s[^*\n]*\*\*[\p{L}\d])/gu;

const OPERATORS = [
  // "2**3"
  /\*\*(?<=\d\*\*)(?=\d)/,
  // "bok**2", "(a+b)**2"
  /\*\*(?<=(?:(?<![\p{L}\d])[\p{L}\d]+|[)\]}\p{No}])\*\*)(?=\d+(?![\p{L}\d]))/u,
  // "x**n", "2**-3", "x**(n+1)", but not "5**(2 pkt)**"
  /\*\*(?<=(?:(?<![\p{L}\d])(?:\p{L}|\d+)|[)\]}\p{No}])\*\*)(?=\p{L}(?![\p{L}\d])|-\d|\((?![^()]*\)\*\*(?![\p{L}\d])))/u,
  // "f(**kwargs)"
  /\*\*(?<=[(,] ?\*\*)(?=(?!\d)\w{2,}\)(?!\*))/,
];
/** The first group has what may be an operator. */
const MARK = new RegExp(`(${OPERATORS.map(({ source }) => source).join('|')})|\\*\\*`, 'gu');

/** Bold letters in "rz**e**k**a**" and "kr**ó**l". "2**3**2**3**2" and "a**b**c" have none. */
const BOLD_LETTERS = /(?:\*\*(?!(?<=\d\*\*)\d)[\p{L}\d]+\*\*[\p{L}\d]*){2,}|\*\*(?<=\p{L}{2}\*\*)\p{L}+\*\*(?=\p{L})/gu;

const isWord = (text: string) => /^[\p{L}\d]+$/u.test(text);

/** On which side of a bold text the mark can only stand, if any. */
function sideOf(before: string, after: string): 'start' | 'end' | null {
  if (/^[\s(]?$/.test(before)) return 'start';
  return /[\p{L}\d(-]/u.test(after) ? null : 'end';
}

function hideIn(line: string): string {
  const rest = line.replace(BOLD_LETTERS, (word) => word.replaceAll('*', '_'));
  const marks = Array.from(line.matchAll(MARK), ({ 1: operator, index: at }) => {
    const [before, after] = [line.charAt(at - 1), line.charAt(at + 2)];
    // Bold letters are no powers, and other bold text has ended before them.
    if (rest.charAt(at) !== '*') return { at, isOperator: false, before, after, side: 'start' };
    return { at, isOperator: operator !== undefined, before, after, side: sideOf(before, after) };
  });
  // Stars inside a bold text are a power if the text goes on to another mark that ends it: "**pole = a**2**".
  const endsLater: boolean[] = [];
  let ends = false;
  for (let index = marks.length - 1; index >= 0; index--) {
    endsLater[index] = ends;
    const { side } = marks[index]!;
    if (side) ends = side === 'end';
  }

  let bold: 'text' | 'word' | null = null;
  let shown = '';
  let end = 0;
  for (const [index, { at, isOperator, before, after }] of marks.entries()) {
    const next = marks[index + 1];
    if (bold === 'word' || (bold && !(isOperator && endsLater[index]))) bold = null;
    else if (!isOperator) bold = /\S/.test(after) ? 'text' : null;
    // "2**x** + 3**y**" has bold letters, "2**3" and "2**n**m" have powers.
    else if (
      !bold &&
      next &&
      !/^\d(?:\d|.[\p{L}\d])/u.test(before + after + next.after) &&
      isWord(line.slice(at + 2, next.at))
    )
      bold = 'word';
    else {
      shown += line.slice(end, at) + STARS;
      end = at + 2;
    }
  }
  return shown + line.slice(end);
}

/** Keeps the stars of powers from being read as markup. */
export const hidePowers = (text: string) =>
  text.includes('**') ? text.replace(APART, STARS).split('\n').map(hideIn).join('\n') : text;
