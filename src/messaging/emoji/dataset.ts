// The emoji that the app knows. They are read when somebody first needs one: in a browser that is a download.
import type { EmojiRecord } from './types';

let records: readonly EmojiRecord[] = [];
let shortcodes = new Map<string, EmojiRecord>();
let glyphs = new Map<string, EmojiRecord>();
let loading: Promise<readonly EmojiRecord[]> | null = null;

export function setEmojiData(next: readonly EmojiRecord[]) {
  records = next;
  shortcodes = new Map();
  glyphs = new Map();
  for (const record of next) {
    for (const code of record.s) if (!shortcodes.has(code)) shortcodes.set(code, record);
    for (const glyph of [record.e, ...(record.v ?? [])]) glyphs.set(glyph, record);
  }
}

export const emojiData = () => records;
export const hasEmojiData = () => records.length > 0;
export const byShortcode = (code: string) => shortcodes.get(code.toLowerCase());
/** Knows an emoji in any of its skin tones. */
export const byGlyph = (glyph: string) => glyphs.get(glyph);

/** All who ask share one load. After a failed one, the next to ask tries again. */
export function loadEmojiData(): Promise<readonly EmojiRecord[]> {
  loading ??= import('./data.json').then(
    ({ default: data }: { default: EmojiRecord[] }) => {
      if (!hasEmojiData()) setEmojiData(data);
      return data;
    },
    (failure: unknown) => {
      loading = null;
      throw failure;
    },
  );
  return loading;
}
