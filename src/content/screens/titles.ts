import type { MarkdownBlock } from '../markdown/types';
import type { FragmentScreen } from './types';

/** Screens of type "TEXT" need no label. */
export const SCREEN_KIND_LABEL: Partial<Record<string, string>> = {
  CODE: 'Kod',
  DIAGRAM: 'Schemat',
  TRACE: 'Krok po kroku',
  MEDIA: 'Ilustracja',
};

const lettersOf = (text: string) => text.replace(/[^\p{L}\p{N}]/gu, '').toLowerCase();

/** The title of a screen, or null if it has none. */
export function screenTitle({ type, caption = '' }: FragmentScreen, fragmentTitle?: string | null): string | null {
  const own = caption.trim();
  if (own && lettersOf(own) !== lettersOf(SCREEN_KIND_LABEL[type] ?? '')) return own;
  return (type === 'DIAGRAM' && fragmentTitle?.trim()) || null;
}

const plain = (text: string) =>
  text
    .replace(/[*_`#]/g, '')
    .replace(/\s+/g, ' ')
    .trim()
    .toLowerCase();

/** Drops a first heading that only repeats the title above it. */
export function introBlocks(blocks: readonly MarkdownBlock[], title: string): MarkdownBlock[] {
  const [first] = blocks;
  return blocks.slice(first?.kind === 'heading' && plain(first.text) === plain(title) ? 1 : 0);
}
