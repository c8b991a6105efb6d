// Writes the screens of an interactive lesson as one markdown text, to be read as a note.

import { escapeInline } from '../escapes';
import { sanitizeMarkdown } from '../sanitizer/sanitize';
import type { DiagramScreen, FragmentBody, FragmentScreen, TraceStep } from './types';

/** The fence is longer than any row of backticks in the code. */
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
      // A number alone would be no item, and the steps after it would count anew.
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

export const composeFragment = ({ screens = [] }: FragmentBody) => screens.flatMap(screenBlocks).join('\n\n');

/** All of a lesson as one text, to be copied or printed. The reader draws the parts by themselves: see whole-note.ts. */
export const composeWholeNote = (fragments: readonly { title: string; body: FragmentBody }[]) =>
  sanitizeMarkdown(
    fragments
      .flatMap(({ title, body }) => [`## ${escapeInline(title)}`, composeFragment(body)])
      .filter(Boolean)
      .join('\n\n'),
  );
