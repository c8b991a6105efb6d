/*
 * Derives heading ids, a table of contents and a reading time from a text. The parser sets each
 * heading's id with `slug`, and `outline` copies it.
 */
import type { MarkdownBlock } from './types';

/** "Pętle w C#" → "pętle-w-c" */
export const slug = (heading: string) =>
  heading
    .toLowerCase()
    .replace(/[^a-z0-9ąćęłńóśźżäöüé\s-]/g, '')
    .trim()
    .replace(/\s+/g, '-');

/** `index` is the heading's place among the blocks. */
export type OutlineEntry = { index: number; level: number; text: string; id: string };

export const outline = (blocks: readonly MarkdownBlock[], maxLevel = 3): OutlineEntry[] =>
  blocks.flatMap((block, index) => {
    // Only top-level headings count, not those within quotes or lists.
    if (block.kind !== 'heading' || block.level > maxLevel) return [];
    const { level, text, id } = block;
    return [{ index, level, text, id }];
  });

const CHARACTERS_PER_MINUTE = 900;

/**
 * 1349 characters give 1 minute, 1350 give 2.
 */
export const readingMinutes = (text: string | null | undefined) =>
  Math.max(1, Math.round((text ?? '').length / CHARACTERS_PER_MINUTE));
