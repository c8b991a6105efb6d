/** A lesson text as its blocks. Their texts keep bold, links and formulas as written, for `inline/` to read. */
export type MarkdownBlock =
  /** Line feeds in the text are line breaks that the author asked for. */
  | { kind: 'paragraph'; text: string }
  /** Equal headings have equal ids. */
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
