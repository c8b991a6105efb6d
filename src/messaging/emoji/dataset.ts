// The emoji that the app knows. They are read when somebody first needs one: in a browser that is a download.

import type { EmojiRecord } from './types';

type Index = { shortcodes: Map<string, EmojiRecord>; glyphs: Map<string, EmojiRecord> };

let records: readonly EmojiRecord[] = [];
/** Made when it is first asked, so that the panel opens sooner. */
let index: Index | null = null;
let loading: Promise<readonly EmojiRecord[]> | null = null;

export function setEmojiData(next: readonly EmojiRecord[]) {
  records = next;
  index = null;
}

function newIndex(): Index {
  const shortcodes = new Map<string, EmojiRecord>();
  const glyphs = new Map<string, EmojiRecord>();
  for (const record of records) {
    for (const code of record.s) if (!shortcodes.has(code)) shortcodes.set(code, record);
    for (const glyph of [record.e, ...(record.v ?? [])]) glyphs.set(glyph, record);
  }
  return { shortcodes, glyphs };
}

export const emojiData = () => records;
export const hasEmojiData = () => records.length > 0;
export const byShortcode = (code: string) => (index ??= newIndex()).shortcodes.get(code.toLowerCase());
/** Knows an emoji in any of its skin tones. */
export const byGlyph = (glyph: string) => (index ??= newIndex()).glyphs.get(glyph);

/** All who ask share one load. After a failed one, the next to ask tries again. */
export function loadEmojiData(): Promise<readonly EmojiRecord[]> {
  loading ??= import('./data').then(
    ({ DATA }) => {
      if (!hasEmojiData()) setEmojiData(JSON.parse(DATA) as EmojiRecord[]);
      return records;
    },
    (failure: unknown) => {
      loading = null;
      throw failure;
    },
  );
  return loading;
}
