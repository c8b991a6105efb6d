// How wide words are, estimated: a phone can't tell how much room the longest word of a text needs.

import { Children, isValidElement, type ReactNode } from 'react';
import { fontScaleCap, fontSize, type TextVariant } from '../theme';
import { keepWords } from './words';

/** What letters take of the font's size in semi-bold type, rounded up. */
const WIDTHS: [letters: RegExp, ems: number][] = [
  [/\ufeff/, 0],
  [/[ijlłI.,:;\s]/, 0.28],
  [/[frt()!·]/, 0.4],
  [/[sś]/, 0.55],
  [/[aąkxzźż]/, 0.58],
  [/[cćeęvy]/, 0.6],
  [/w/, 0.84],
  [/[mM]/, 0.92],
  [/[W%]/, 1.02],
  [/[ACĆDGHKNŃOÓQUVXY]/, 0.77],
  [/[A-ZŁĘŚŹŻ\d-]/, 0.66],
];
const OTHERS = 0.63;

const emsIn = (word: string) =>
  Array.from(word, (letter) => WIDTHS.find(([letters]) => letters.test(letter))?.[1] ?? OTHERS).reduce(
    (sum, ems) => sum + ems,
    0,
  );

/** The room that the longest word of a text needs, so that it never breaks in two. */
export const wordWidth = (
  text: string,
  variant: TextVariant,
  scale: number,
  /** How far the text follows the reader's font size. */
  most = fontScaleCap[variant],
): number =>
  Math.ceil(Math.max(...keepWords(text).split(/[ \n]/).map(emsIn)) * fontSize[variant] * Math.min(scale, most));

type TextLike = { children?: ReactNode; variant?: TextVariant; upper?: boolean; maxFontSizeMultiplier?: number };

/** The same for all texts in a view. */
export function wordWidthIn(node: ReactNode, scale: number): number {
  const widths = Children.toArray(node).map((child) => {
    if (!isValidElement<TextLike>(child)) return 0;
    const { children, variant = 'body', upper, maxFontSizeMultiplier } = child.props;
    if (typeof children !== 'string') return wordWidthIn(children, scale);
    return wordWidth(upper ? children.toUpperCase() : children, variant, scale, maxFontSizeMultiplier);
  });
  return Math.max(0, ...widths);
}
