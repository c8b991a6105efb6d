import { escapeInline } from '../escapes';
import type { MarkdownBlock } from '../markdown/types';
import { markdownBlocks } from '../sanitizer/sanitize';
import { introBlocks } from '../titles';
import { composeFragment } from './compose';
import { isDiagramScreen, type DiagramScreen, type FragmentBody } from './types';

/** A row of an interactive lesson that is read as one note. */
export type NoteItem = { key: string } & (
  | { kind: 'md'; block: MarkdownBlock }
  | { kind: 'diagram'; screen: DiagramScreen }
);

type TitledFragment = { title: string; body: FragmentBody };

const toItems = (blocks: readonly MarkdownBlock[], key: string): NoteItem[] =>
  blocks.map((block, index) => ({ kind: 'md', key: `${key}-${index}`, block }));

const blocksOf = (text: string, key: string) => toItems(markdownBlocks(text), key);

const textBelow = ({ caption = '', body = '' }: DiagramScreen) =>
  [caption.trim() && `*${escapeInline(caption)}*`, body.trim()].filter(Boolean).join('\n\n');

/** Diagrams stay drawings; everything else becomes text. */
export const wholeNoteItems = (fragments: readonly TitledFragment[], withTitles = true): NoteItem[] =>
  fragments.flatMap(({ title, body }, index) => [
    ...(withTitles && title.trim() ? blocksOf(`## ${escapeInline(title)}`, `f${index}-title`) : []),
    ...(body.screens ?? []).flatMap((screen, j): NoteItem[] => {
      const key = `f${index}-s${j}`;
      if (!isDiagramScreen(screen)) {
        const blocks = markdownBlocks(composeFragment({ screens: [screen] }));
        return toItems(j === 0 ? introBlocks(blocks, title) : blocks, key);
      }
      return [{ kind: 'diagram', key, screen }, ...blocksOf(textBelow(screen), `${key}-text`)];
    }),
  ]);
