// What a text becomes as emoji are typed into it and deleted.

import { byShortcode } from './dataset';

/** A text after a change, and where its caret is. Positions count as text fields do, in UTF-16 units. */
export type TextEdit = { text: string; caret: number };

const EMOTICONS = new Map([
  [':)', '🙂'],
  [':-)', '🙂'],
  [':D', '😄'],
  [':-D', '😄'],
  [';)', '😉'],
  [';-)', '😉'],
  [':(', '🙁'],
  [':-(', '🙁'],
  ['<3', '❤️'],
]);
const EMOTICON = '[:;]-?\\)|:-?[D(]|<3';
const TYPED_EMOTICON = new RegExp(`(?<=^|\\s)(${EMOTICON})(\\s)$`);
/** "1:100:" is a ratio, and "a:b:c" may be one. */
const IN_RATIO = /(?:\d|(?:^|[^\p{L}])\p{L})$/u;
const ALONE = new RegExp(`(?<=^|\\s)(?:${EMOTICON})(?=\\s|$)`, 'g');

export function insertEmoji(text: string, start: number, end: number, glyph: string): TextEdit {
  return { text: text.slice(0, start) + glyph + text.slice(end), caret: start + glyph.length };
}

/** Turns the ":shortcode:", or the emoticon and its space, that was typed just now into its emoji. */
export function applyShortcodes(text: string, caret: number): (TextEdit & { emoji: string }) | null {
  const before = text.slice(0, caret);
  const [code = '', name = ''] = /:([\w+-]+):$/.exec(before) ?? [];
  const record = byShortcode(name);
  const start = caret - code.length;
  if (record && !IN_RATIO.test(text.slice(0, start))) {
    return { ...insertEmoji(text, start, caret, record.e), emoji: record.e };
  }

  const [typed, emoticon = '', space = ''] = TYPED_EMOTICON.exec(before) ?? [];
  const emoji = EMOTICONS.get(emoticon);
  return typed && emoji ? { ...insertEmoji(text, caret - typed.length, caret, emoji + space), emoji } : null;
}

/** Turns each emoticon that stands by itself into its emoji. */
export const replaceEmoticons = (text: string) =>
  text.replace(ALONE, (emoticon) => EMOTICONS.get(emoticon) ?? emoticon);

// For the backspace key of the emoji panel. The phone's engine can't split a text into what a reader sees as
// characters, so this knows how emoji are built.

const JOINER = 0x200d;

/** Code points that modify the character before them: variants, skin tones, flag tags, accents, keycap frames. */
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
