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

/** A text after a change, and where its caret is. Positions count as text fields do, in UTF-16 units. */
export type TextEdit = { text: string; caret: number };
