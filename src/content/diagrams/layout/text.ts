// Estimates the size of text without drawing it. It works before fonts have loaded, and gives the same on all devices.

import type { DiagramGeometry } from './geometry';

export type Measure = (text: string, fontSize: number) => number;

const HYPHEN = '-';
const SHORTEST_TAIL = 3;
/** How much a long word may widen its label, and how far its letters may shrink. */
const WIDEST = 1.3;
const SMALLEST = 0.82;

const NARROW = new Set("iljI|.,:;!'`");
const MEDIUM = new Set('frt()[]{}-/" ');
const WIDE = new Set('mwMW@%—←→⇒');

/** A character's width as a fraction of the font size. */
function widthOf(char: string): number {
  if (NARROW.has(char)) return 0.3;
  if (MEDIUM.has(char)) return 0.4;
  if (WIDE.has(char)) return 0.92;
  return char === char.toLowerCase() ? 0.6 : 0.72;
}

export const estimateTextWidth: Measure = (text, fontSize) => {
  let width = 0;
  for (const char of text) width += widthOf(char);
  return width * fontSize;
};

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);
const widest = (texts: readonly string[], fontSize: number, measure: Measure) =>
  Math.max(0, ...texts.map((text) => measure(text, fontSize)));

/** Breaks a word that is too long for a line, without leaving just a letter or two at the end. */
function splitWord(word: string, maxWidth: number, fontSize: number, measure: Measure): string[] {
  const pieces: string[][] = [];
  for (const char of word) {
    const piece = pieces.at(-1);
    if (piece && measure(piece.join('') + char + HYPHEN, fontSize) <= maxWidth) piece.push(char);
    else pieces.push([char]);
  }

  const [before, tail] = pieces.slice(-2);
  const missing = SHORTEST_TAIL - (tail?.length ?? SHORTEST_TAIL);
  if (before && tail && missing > 0 && before.length - missing >= SHORTEST_TAIL) {
    tail.unshift(...before.splice(-missing));
  }
  return pieces.map((piece, index) => piece.join('') + (index < pieces.length - 1 ? HYPHEN : ''));
}

/** Returns at least one line, which is empty if the text is. */
export function wrapText(text: string, maxWidth: number, fontSize: number, measure = estimateTextWidth): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of wordsOf(text)) {
    const pieces = measure(word, fontSize) > maxWidth ? splitWord(word, maxWidth, fontSize, measure) : [word];
    for (const piece of pieces) {
      const continues = pieces.length > 1 && line.endsWith(HYPHEN);
      const joined = line ? `${line} ${piece}` : piece;
      if (!line || (!continues && measure(joined, fontSize) <= maxWidth)) {
        line = joined;
      } else {
        lines.push(line);
        line = piece;
      }
    }
  }
  return [...lines, line];
}

const toTenths = (value: number, round: (value: number) => number) => round(10 * value) / 10;

type FittedLabel = { lines: string[]; fontSize: number; textWidth: number };

/** A long word first widens the label, then shrinks its letters, and is only broken if that isn't enough. */
export function fitLabel(label: string, geometry: DiagramGeometry, measure = estimateTextWidth): FittedLabel {
  const room = geometry.maxNodeWidth - 2 * geometry.nodePadX;
  const longest = widest(wordsOf(label), geometry.fontSize, measure);
  const maxWidth = longest <= room ? room : Math.min(Math.ceil(longest), WIDEST * room);
  const smallest = toTenths(SMALLEST * geometry.fontSize, Math.round);
  const fitting = toTenths((geometry.fontSize * maxWidth) / longest, Math.floor);
  const fontSize = longest <= maxWidth ? geometry.fontSize : Math.max(smallest, fitting);
  const lines = wrapText(label, maxWidth, fontSize, measure);
  return { lines, fontSize, textWidth: widest(lines, fontSize, measure) };
}
