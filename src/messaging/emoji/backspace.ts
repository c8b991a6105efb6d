// The phone's engine can't split a text into what a reader sees as one character, so this knows how emoji are built.

import type { TextEdit } from './types';

const JOINER = 0x200d;

/** What changes the character before it: other forms, skin tones, the tags of flags, accents, the frame of a key. */
const EXTENDERS: [number, number][] = [
  [0xfe00, 0xfe0f],
  [0x1f3fb, 0x1f3ff],
  [0xe0020, 0xe007f],
  [0x0300, 0x036f],
  [0x1ab0, 0x1aff],
  [0x1dc0, 0x1dff],
  [0x20d0, 0x20ff],
  [0xfe20, 0xfe2f],
];
const isExtender = (code: number) => EXTENDERS.some(([from, to]) => code >= from && code <= to);
/** Two of them make a flag. */
const isIndicator = (code = 0) => code >= 0x1f1e6 && code <= 0x1f1ff;

/** Where the last visible character begins. */
function lastStart(codes: number[]): number {
  let at = codes.length - 1;
  const skipExtenders = () => {
    while (at > 0 && isExtender(codes[at]!)) at--;
  };
  skipExtenders();
  while (at >= 2 && codes[at - 1] === JOINER) {
    at -= 2;
    skipExtenders();
  }
  let indicators = 0;
  while (isIndicator(codes[at - indicators])) indicators++;
  return indicators > 0 && indicators % 2 === 0 ? at - 1 : at;
}

/** Takes away what a reader sees as one character, such as a whole family. */
export function deleteGraphemeBefore(text: string, caret: number): TextEdit {
  const end = Math.min(Math.max(caret, 0), text.length);
  if (end === 0) return { text, caret: 0 };
  const letters = Array.from(text.slice(0, end));
  const kept = letters.slice(0, lastStart(letters.map((letter) => letter.codePointAt(0)!))).join('');
  return { text: kept + text.slice(end), caret: kept.length };
}
