// Lessons are written outside the app. This removes everything from them that could run code or lead to a harmful page,
// but leaves program code exactly as written.

import { toScript } from '../formulas';
import { parseMarkdown } from '../markdown/parse';
import { definedIn, withoutForeignLinks, isAllowedUrl } from './links';
import { lookAhead, setAside } from './set-aside';

const WITH_CONTENT = 'script|style|iframe|object|embed|noscript|template|textarea|title|svg|math';
const ELEMENT = new RegExp(`<(?:${WITH_CONTENT})(?!\\w)`, 'gi');
const ELEMENT_END = new RegExp(`</(?:${WITH_CONTENT})\\s*>`, 'gi');

const NAMES = `
  a abbr address area article aside audio b base bdi bdo blockquote body br button canvas caption center cite code col
  colgroup data datalist dd del details dfn dialog div dl dt em embed fieldset figcaption figure font footer form frame
  frameset h1 h2 h3 h4 h5 h6 head header hr html i iframe img input ins kbd label legend li link main map mark math menu
  meta meter nav noscript object ol optgroup option output p param picture pre progress q rp rt ruby s samp script
  section select slot small source span strike strong style sub summary sup svg table tbody td template textarea tfoot
  th thead time title tr track tt u ul var video wbr xmp`;

const ATTRIBUTE = `[ \\t]+[a-z_:][\\w:-]*(?:[ \\t]*=[ \\t]*(?:"[^"\\n]*"|'[^'\\n]*')|=[^\\s"'<>=][^\\s"'<>]*)?`;
/** "a<b i a=5, to b>5" and "x<a i=1,2 oraz x>b" compare letters, though they have the form of a tag. */
const COMPARISON = `[a-z][ \\t]+(?:[\\w:-]+(?![\\w:-]|[ \\t]*=)|\\w=(?!["']))`;
/** Nothing but attributes stands in a tag. Without its end it is one only apart from the word before. */
const tag = (names: string) =>
  `(?:</?(?!${COMPARISON})(?:${names})(?:${ATTRIBUTE})*[ \\t]*/?>|(?<!\\S)</?(?:${names})(?:${ATTRIBUTE})*[ \\t]*$)`;
const TAG = new RegExp(`${tag(NAMES.trim().replace(/\s+/g, '|'))}|<(?:${WITH_CONTENT})[\\s/][^<>\\n]*>`, 'gim');

const RAISED_OR_LOWERED = /<su([pb])(?=[\s>])[^<>\n]*>((?:[^<\n]|<(?!\/?su[pb])[^<>\n]*>)*)<\/su\1\s*>/gi;

/** "10<sup>3</sup>" → "10³". Just dropping the tags would change the number. */
const withSmallSigns = (text: string) =>
  text.replace(RAISED_OR_LOWERED, (_, kind: string, content: string) => {
    const inside = content.replace(TAG, '').replace(/[−–]/g, '-');
    if (kind.toLowerCase() === 'b') return toScript('_', inside);
    return inside === 'o' ? '°' : toScript('^', inside);
  });

const LINE_WITH_BREAKS = /^.*<br.*$/gim;
const BREAKS = new RegExp(`(?:${tag('br')}[ \\t]*)+`, 'gim');
const FIRST_BREAKS = new RegExp(`^(\\s*)${BREAKS.source}`, 'i');

/** Removes everything from a match of `opening` up to the position `endOf` returns; null keeps it. */
function cut(text: string, opening: RegExp, endOf: (match: RegExpExecArray) => number | null): string {
  const search = new RegExp(opening);
  let rest = '';
  let from = 0;
  for (let match = search.exec(text); match; match = search.exec(text)) {
    const end = endOf(match);
    if (end === null) continue;
    rest += text.slice(from, match.index);
    from = end;
    search.lastIndex = end;
  }
  return rest + text.slice(from);
}

function withoutComments(text: string): string {
  if (!/<[!?]/.test(text)) return text;
  const endAfter = lookAhead(text.matchAll(/-->/g), () => true);
  const closeOrLineEnd = lookAhead(text.matchAll(/[>\n]/g), () => true);
  return cut(text, /<!--|<[!?]/g, ({ 0: mark, index }) => {
    const from = index + mark.length;
    const end = mark === '<!--' ? endAfter(true, from) : closeOrLineEnd(true, from);
    return end && end[0] !== '\n' ? end.index + end[0].length : null;
  });
}

const nameOf = (mark: string) => /\w+/.exec(mark)?.[0].toLowerCase();

/** Without a closing tag only the tag is removed, as in "List<Object>". Scripts and styles are always removed. */
function withoutElements(text: string): string {
  const closing = lookAhead(text.matchAll(ELEMENT_END), nameOf);
  return cut(text, ELEMENT, ({ 0: mark, index }) => {
    const name = nameOf(mark);
    const close = closing(name, index);
    if (close) return close.index + close[0].length;
    return name === 'script' || name === 'style' ? text.length : null;
  });
}

/** Keeps line breaks, except in tables and headings, which must stay on one line. */
const withLineBreaks = (text: string) =>
  text.replace(LINE_WITH_BREAKS, (line) => {
    const [between, last] = line.includes('|') || /^\s{0,3}#/.test(line) ? [' ', ''] : ['\\\n', '\\'];
    return line
      .replace(FIRST_BREAKS, '$1')
      .replace(BREAKS, (breaks, at: number, rest: string) => (at + breaks.length < rest.length ? between : last));
  });

/** Removes forbidden autolinks, such as "<ftp://…>". But "vector<std::string>" is program code. */
const withoutForeignAddresses = (text: string) =>
  text.replace(/<([a-z][a-z\d+.-]*:(?!:)[^\s<>]*|[^\s@<>]+@[^\s@<>]+)>/gi, (link, inside: string) =>
    (inside.includes('@') && !inside.includes(':')) || isAllowedUrl(inside) ? link : '',
  );

const withoutHtml = (text: string) =>
  withoutForeignAddresses(withSmallSigns(withLineBreaks(withoutElements(withoutComments(text)))).replace(TAG, ''));

const SMALL_TAG = new RegExp(tag('su[bp]'), 'gim');

type Fence = { run: string; isQuoted: boolean };

/** Fences may also stand inside quotes and lists. */
function openingFence(line: string): Fence | null {
  const [, marks = '', run] = /^ {0,3}((?:>[ \t]*|(?:[-*+]|\d{1,9}[.)])[ \t]+)*)(`{3,}|~{3,})/.exec(line) ?? [];
  return run ? { run, isQuoted: marks.includes('>') } : null;
}

function closes(line: string, { run, isQuoted }: Fence): boolean {
  const end = line.replace(isQuoted ? /^[\s>]+/ : /^\s+/, '').trimEnd();
  return end.length >= run.length && end === run.charAt(0).repeat(end.length);
}

/** Splits a text into fenced code, including the fences, and everything else. */
function cutAtFences(text: string) {
  const stretches: { isCode: boolean; lines: string[] }[] = [];
  let fence: Fence | null = null;
  for (const line of text.split('\n')) {
    const isInside = fence !== null;
    if (!fence) fence = openingFence(line);
    const isCode = fence !== null;
    const last = stretches.at(-1);
    if (last?.isCode === isCode) last.lines.push(line);
    else stretches.push({ isCode, lines: [line] });
    if (isInside && fence && closes(line, fence)) fence = null;
  }
  return stretches;
}

/** Has `read` change a text, except its code, formulas and escaped characters: they come back by `restore`. */
const readText = (text: string, read: (text: string) => string) =>
  cutAtFences(text).map(({ isCode, lines }) => {
    const whole = lines.join('\n');
    if (isCode) return { rest: whole, restore: null };
    const { rest, restore } = setAside(whole);
    return { rest: read(rest), restore };
  });

export function sanitizeMarkdown(text: string): string {
  const parts = readText(text, withoutHtml);
  const defined = new Set(parts.flatMap(({ rest, restore }) => (restore ? definedIn(rest) : [])));
  return parts.map(({ rest, restore }) => (restore ? restore(withoutForeignLinks(rest, defined)) : rest)).join('\n');
}

/** For notes that stay as typed: of their HTML only raised and lowered signs and line breaks are read. */
export const withSignsAndBreaks = (text: string) =>
  readText(text, (rest) => withSmallSigns(withLineBreaks(rest)).replace(SMALL_TAG, ''))
    .map(({ rest, restore }) => restore?.(rest) ?? rest)
    .join('\n');

export const markdownBlocks = (text: string | null | undefined) => parseMarkdown(sanitizeMarkdown(text ?? ''));
