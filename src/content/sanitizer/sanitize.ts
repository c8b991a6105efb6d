// Lessons are written outside the app, and nothing that runs or leads astray may come in with them. Code stays exactly
// as written.
import { parseMarkdown } from '../markdown/parse';
import { withoutHtml } from './html';
import { definedIn, withoutForeignLinks } from './links';
import { setAside } from './set-aside';

type Fence = { run: string; isQuoted: boolean };

/** Also behind the marks of quotes and lists. */
function fenceOf(line: string): Fence | null {
  const [, marks = '', run] = /^ {0,3}((?:>[ \t]*|(?:[-*+]|\d{1,9}[.)])[ \t]+)*)(`{3,}|~{3,})/.exec(line) ?? [];
  return run ? { run, isQuoted: marks.includes('>') } : null;
}

function closes(line: string, { run, isQuoted }: Fence): boolean {
  const end = line.replace(isQuoted ? /^[\s>]+/ : /^\s+/, '').trimEnd();
  return end.length >= run.length && end === run.charAt(0).repeat(end.length);
}

/** Cuts a text into code between fences, together with them, and what stands around it. */
function cutAtFences(text: string) {
  const stretches: { isCode: boolean; lines: string[] }[] = [];
  let fence: Fence | null = null;
  for (const line of text.split('\n')) {
    const isInside = fence !== null;
    if (!fence) fence = fenceOf(line);
    const isCode = fence !== null;
    const last = stretches.at(-1);
    if (last?.isCode === isCode) last.lines.push(line);
    else stretches.push({ isCode, lines: [line] });
    if (isInside && fence && closes(line, fence)) fence = null;
  }
  return stretches;
}

export function sanitizeMarkdown(text: string): string {
  const parts = cutAtFences(text).map(({ isCode, lines }) => {
    const whole = lines.join('\n');
    if (isCode) return { rest: whole, restore: null };
    const { rest, restore } = setAside(whole);
    return { rest: withoutHtml(rest), restore };
  });
  const defined = new Set(parts.flatMap(({ rest, restore }) => (restore ? definedIn(rest) : [])));
  return parts.map(({ rest, restore }) => (restore ? restore(withoutForeignLinks(rest, defined)) : rest)).join('\n');
}

export const markdownBlocks = (text: string | null | undefined) => parseMarkdown(sanitizeMarkdown(text ?? ''));
