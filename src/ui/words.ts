// Which words of a Polish text stay on one line: a lone letter with the next word, a number with what it counts, and a
// "·" with what it follows.
import { Children, type ReactNode } from 'react';

const NBSP = '\u00a0';
const hold = (words: string) => words.replaceAll(' ', NBSP);

export const keepWords = (text: string): string =>
  text
    .replace(/(^|[\s(„])((?:[aiouwz] )+)/gi, (_, before: string, letters: string) => before + hold(letters))
    .replace(/\d (?=[a-ząćęłńóśźż%]{1,12}(?![a-ząćęłńóśźż]))/gi, hold)
    .replaceAll(' ·', `${NBSP}·`);

const isPlain = (child: unknown) => typeof child === 'string' || typeof child === 'number';

/** The same for what a text element holds. */
export function keepWordsIn(children: ReactNode): ReactNode {
  if (typeof children === 'string') return keepWords(children);
  if (!Array.isArray(children)) return children;
  if (children.every(isPlain)) return keepWords(children.join(''));
  return Children.map(children, (child) => (typeof child === 'string' ? keepWords(child) : child));
}
