/** The blocks of a lesson text. Their texts still contain the markup for bold, links and formulas: see `inline/`. */
export type MarkdownBlock =
  /** Line feeds in the text are deliberate line breaks. */
  | { kind: 'paragraph'; text: string }
  /** Headings with the same text have the same id. */
  | { kind: 'heading'; level: number; text: string; id: string }
  | { kind: 'code'; lang: string; code: string }
  | { kind: 'hr' }
  /** Each row has as many cells as the header. */
  | { kind: 'table'; header: string[]; align: ColumnAlign[]; rows: string[][] }
  | { kind: 'quote'; blocks: MarkdownBlock[] }
  /** `start` is the first number of an ordered list. */
  | { kind: 'list'; ordered: boolean; start: number; items: MarkdownListItem[] };

/** `task` says whether the item's box is ticked; null without a box. */
export type MarkdownListItem = { blocks: MarkdownBlock[]; task: boolean | null };

export type ColumnAlign = 'left' | 'center' | 'right' | null;
