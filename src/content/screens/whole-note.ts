import { escapeInline } from '../escapes';
import type { MarkdownBlock } from '../markdown/types';
import { markdownBlocks } from '../sanitizer/sanitize';
import { composeFragment } from './compose';
import { isDiagramScreen, type DiagramScreen, type FragmentBody } from './types';

/** A row of an interactive lesson that is read as one note. */
export type NoteItem = { key: string } & (
  | { kind: 'md'; block: MarkdownBlock }
  | { kind: 'diagram'; screen: DiagramScreen }
);

type TitledFragment = { title: string; body: FragmentBody };

const blocksOf = (text: string, key: string): NoteItem[] =>
  markdownBlocks(text).map((block, place) => ({ kind: 'md', key: `${key}-${place}`, block }));

const textBelow = ({ caption = '', body = '' }: DiagramScreen) =>
  [caption.trim() && `*${escapeInline(caption)}*`, body.trim()].filter(Boolean).join('\n\n');

/** Diagrams stay drawings; everything else becomes text. */
export const wholeNoteItems = (fragments: readonly TitledFragment[], withTitles = true): NoteItem[] =>
  fragments.flatMap(({ title, body }, i) => [
    ...(withTitles && title.trim() ? blocksOf(`## ${escapeInline(title)}`, `f${i}-title`) : []),
    ...(body.screens ?? []).flatMap((screen, j): NoteItem[] => {
      const key = `f${i}-s${j}`;
      if (!isDiagramScreen(screen)) return blocksOf(composeFragment({ screens: [screen] }), key);
      return [{ kind: 'diagram', key, screen }, ...blocksOf(textBelow(screen), `${key}-text`)];
    }),
  ]);
