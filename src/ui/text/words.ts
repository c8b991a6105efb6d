// Which words of a Polish text stay on one line: a lone letter with the next word, a number with what it counts, the
// thousands of a number, a day with its date, a "·" or a dash with what it follows, and "10:00–11:00". And no line ends after the "e-" of "e-mail".

import { Children, type ReactNode } from 'react';
import { DAY_SHORT } from '../dates';

const NBSP = '\u00a0';
/** Takes no room, but no line ends at it. */
const JOINER = '\ufeff';
const hold = (words: string) => words.replaceAll(' ', NBSP);
const LEADING = new RegExp(String.raw`(^|[\s(„])((?:(?:[aiouwz~]|${DAY_SHORT.join('|')}) )+)`, 'gi');

const lengthOf = (piece: string) => piece.replaceAll(JOINER, '').length;

/** Words that belong together but don't fit on one line part at a space: a longer piece would break inside a word. */
function part(piece: string, widest: number): string {
  if (lengthOf(piece) <= widest) return piece;
  let room = widest;
  return piece.replace(/\u00a0?[^\u00a0]+/g, (found) => {
    const length = lengthOf(found);
    const word = length > widest ? found.replaceAll(JOINER, '') : found;
    room -= length;
    // Nothing has a "·" begin a line.
    if (room >= 0 || word === `${NBSP}·`) return word;
    room = widest - length;
    return word.replace(NBSP, ' ');
  });
}

/** `widest` is how many letters fit on a line for certain. */
export const keepWords = (text: string, widest = Infinity): string =>
  text
    .replace(LEADING, (_, before: string, letters: string) => before + hold(letters))
    .replace(/\d\+? (?![aiouwz]\s)(?=(?:[a-ząćęłńóśźż%]{1,12}|[A-Z]{2})(?![a-ząćęłńóśźż]))/g, hold)
    .replace(/(?<![\d,.])\d{1,3}(?: \d{3})+(?!\d)/g, hold)
    .replace(/\bok\. (?=\d)/g, hold)
    // No number that ends a text, or a part of it, stands alone on a line.
    .replace(/ (?=\d{1,2}\.?(?: ·|$))/g, NBSP)
    .replace(/ (?=[·–—])/g, NBSP)
    .replace(/(\d–)(?=\d)/g, `$1${JOINER}`)
    .replace(/\b(e)-(?=mail)/gi, '$1\u2011')
    .replace(/[^ \n]+/g, (piece) => part(piece, widest));

const isPlain = (child: unknown) => typeof child === 'string' || typeof child === 'number';

/** The same for what a text element holds. */
export function keepWordsIn(children: ReactNode, widest: number): ReactNode {
  if (typeof children === 'string') return keepWords(children, widest);
  if (!Array.isArray(children)) return children;
  if (children.every(isPlain)) return keepWords(children.join(''), widest);
  return Children.map(children, (child) => (typeof child === 'string' ? keepWords(child, widest) : child));
}
