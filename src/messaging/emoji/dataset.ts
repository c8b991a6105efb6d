// The emoji that the app knows. They are loaded when first needed: in a browser that is a download.

import type { GlyphName } from '#/ui';

export type EmojiRecord = {
  /** The glyph as it is sent and shown. */
  e: string;
  /** Its Polish name. */
  n: string;
  /** Shortcodes, the shortest first. */
  s: string[];
  /** Keywords, the Polish ones first. */
  k: string[];
  /** The number of its group. */
  g: number;
  /** The glyph in each of the five skin tones, if it takes one. */
  v?: string[];
};

/** In the order of the panel. */
export const EMOJI_GROUPS: { g: number; name: string; icon: GlyphName }[] = [
  { g: 0, name: 'Uśmiechy i emocje', icon: 'smile' },
  { g: 1, name: 'Ludzie i gesty', icon: 'user' },
  { g: 3, name: 'Zwierzęta i przyroda', icon: 'leaf' },
  { g: 4, name: 'Jedzenie i picie', icon: 'coffee' },
  { g: 5, name: 'Podróże i miejsca', icon: 'plane' },
  { g: 6, name: 'Aktywności', icon: 'ball' },
  { g: 7, name: 'Przedmioty', icon: 'bulb' },
  { g: 8, name: 'Symbole', icon: 'hash' },
  { g: 9, name: 'Flagi', icon: 'flag' },
];

/** Numbers of groups. */
export const PEOPLE = 1;
export const FLAGS = 9;

type Index = { shortcodes: Map<string, EmojiRecord>; glyphs: Map<string, EmojiRecord> };

let records: readonly EmojiRecord[] = [];
/** Built at the first look-up, so that the panel opens sooner. */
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
/** Finds an emoji by its glyph in any skin tone. */
export const byGlyph = (glyph: string) => (index ??= newIndex()).glyphs.get(glyph);

/** All callers share one load. After a failure, the next call tries again. */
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
