import type { MarkdownBlock } from './types';

export type Place = {
  lines: readonly string[];
  at: number;
  /** What stands at that place. */
  line: string;
  /** It comes directly after a paragraph's. */
  afterText: boolean;
  /** Reads the blocks of a quote or a list item. */
  nested: (lines: string[]) => MarkdownBlock[];
};

/** Reads one kind of block where it begins; `next` is the place after it. */
export type Reader = (place: Place) => { block: MarkdownBlock; next: number } | null;

/** The first place from here on whose line doesn't pass, or the end. */
export function skip(lines: readonly string[], from: number, passes: (line: string, at: number) => boolean): number {
  let at = from;
  while (at < lines.length && passes(lines[at]!, at)) at++;
  return at;
}
