// An interactive lesson as one continuous note.

import { escapeInline } from '../escapes';
import type { MarkdownBlock } from '../markdown/types';
import { markdownBlocks, sanitizeMarkdown } from '../sanitizer/sanitize';
import { introBlocks } from './titles';
import { isDiagramScreen, type DiagramScreen, type FragmentBody, type FragmentScreen, type TraceStep } from './types';

type TitledFragment = { title: string; body: FragmentBody };

/** The fence has to be longer than any run of backticks in the code. */
function fenced(code = '', language = ''): string {
  const fence = (code.match(/`{3,}/g) ?? []).reduce(
    (longest, row) => (row.length < longest.length ? longest : `${row}\``),
    '```',
  );
  return `${fence}${language.replace(/[^A-Za-z0-9+#._-]/g, '')}\n${code}\n${fence}`;
}

const diagramList = ({ nodes = [], edges = [] }: DiagramScreen) => {
  const labels = new Map(nodes.map(({ id, label }) => [id, escapeInline(label)]));
  const arrows = edges.flatMap(({ from, to, label = '' }) => {
    if (!labels.has(from) || !labels.has(to)) return [];
    const what = escapeInline(label);
    return [`- ${labels.get(from)} → ${labels.get(to)}${what && `: ${what}`}`];
  });
  return [...nodes.map(({ label }) => `- ${escapeInline(label)}`), ...arrows].join('\n');
};

const stepList = (steps: TraceStep[]) =>
  steps
    .map(({ note = '', state = [] }, index) => {
      const values = state.map(({ name, value }) => `${escapeInline(name)} = ${escapeInline(value)}`);
      // A number without text isn't a list item, and the numbering would restart after it.
      return `${index + 1}. ${[escapeInline(note), values.join('; ')].filter(Boolean).join(' — ') || '—'}`;
    })
    .join('\n');

function contentOf(screen: Exclude<FragmentScreen, { type: 'TEXT' }>): string[] {
  const { caption = '' } = screen;
  const below = caption.trim() && `*${escapeInline(caption)}*`;
  switch (screen.type) {
    case 'CODE':
      return [fenced(screen.code, screen.language), below, screen.body?.trim() ?? ''];
    case 'DIAGRAM':
      return [diagramList(screen), below, screen.body?.trim() ?? ''];
    case 'TRACE':
      return [screen.code ? fenced(screen.code, screen.language) : '', stepList(screen.steps ?? []), below];
    case 'MEDIA':
      return [escapeInline(screen.alt ?? ''), below];
    default:
      return [];
  }
}

const screenBlocks = (screen: FragmentScreen): string[] =>
  screen.type === 'TEXT' ? [screen.markdown ?? ''] : contentOf(screen).filter(Boolean);

/** The screens of a fragment as one markdown text. */
export const composeFragment = ({ screens = [] }: FragmentBody) => screens.flatMap(screenBlocks).join('\n\n');

/** A whole lesson as one text, to copy or print; no screen offers that yet. They draw it in parts: `wholeNoteItems`. */
export const composeWholeNote = (fragments: readonly TitledFragment[]) =>
  sanitizeMarkdown(
    fragments
      .flatMap(({ title, body }) => [`## ${escapeInline(title)}`, composeFragment(body)])
      .filter(Boolean)
      .join('\n\n'),
  );

/** One part of the note: a block of text or a drawing. */
export type NoteItem = { key: string } & (
  | { kind: 'md'; block: MarkdownBlock }
  | { kind: 'diagram'; screen: DiagramScreen }
);

const toItems = (blocks: readonly MarkdownBlock[], key: string): NoteItem[] =>
  blocks.map((block, index) => ({ kind: 'md', key: `${key}-${index}`, block }));

const blocksOf = (text: string, key: string) => toItems(markdownBlocks(text), key);

const textBelow = ({ caption = '', body = '' }: DiagramScreen) =>
  [caption.trim() && `*${escapeInline(caption)}*`, body.trim()].filter(Boolean).join('\n\n');

/** Diagrams are drawn; everything else becomes text. */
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
