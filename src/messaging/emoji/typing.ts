// What a text becomes as emoji are typed into it.

import { byShortcode } from './dataset';
import type { TextEdit } from './types';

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
/** "1:100:" is a ratio, and so may "a:b:c" be. */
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
