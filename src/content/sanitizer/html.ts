import { toScript } from '../formulas/scripts';
import { lookAhead } from './ahead';
import { isAllowedUrl } from './urls';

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

const tag = (names: string) => `(?:${names})(?=[\\s/>]|$)[^>\\n]*>?`;
/** "a<b i b<c" compares letters. Only attributes, or an end right there, would make them tags. */
const COMPARISON = '(?<=[^\\s>]<)\\w+(?=\\s|$)(?![^<>=\\n]*=[^<>\\n]*>|\\s*/?>)';
const TAG = new RegExp(`</?(?!${COMPARISON})${tag(NAMES.trim().replace(/\s+/g, '|'))}`, 'gi');

const RAISED_OR_LOWERED = /<su([pb])(?=[\s>])[^<>\n]*>((?:[^<\n]|<(?!\/?su[pb])[^<>\n]*>)*)<\/su\1\s*>/gi;

/** "10<sup>3</sup>" → "10³". Without the tags it would be another number. */
const withSmallSigns = (text: string) =>
  text.replace(RAISED_OR_LOWERED, (_, kind: string, content: string) => {
    const inside = content.replace(TAG, '').replace(/[−–]/g, '-');
    if (kind.toLowerCase() === 'b') return toScript('_', inside);
    return inside === 'o' ? '°' : toScript('^', inside);
  });

const LINE_WITH_BREAKS = /^.*<br.*$/gim;
const BREAKS = new RegExp(`(?:<${tag('br')}[ \\t]*)+`, 'gi');
const FIRST_BREAKS = new RegExp(`^(\\s*)${BREAKS.source}`, 'i');
const LAST_BREAKS = new RegExp(`${BREAKS.source}$`, 'i');

/** Cuts out what begins with the pattern, up to the place that `endOf` gives; null leaves it. */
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

/** Without a closing tag only the tag goes: "List<Object>" is no element. But a script never shows. */
function withoutElements(text: string): string {
  const closing = lookAhead(text.matchAll(ELEMENT_END), nameOf);
  return cut(text, ELEMENT, ({ 0: mark, index }) => {
    const name = nameOf(mark);
    const close = closing(name, index);
    if (close) return close.index + close[0].length;
    return name === 'script' || name === 'style' ? text.length : null;
  });
}

/** A line break stays one, but in a table or a heading, which are one line each. */
const withLineBreaks = (text: string) =>
  text.replace(LINE_WITH_BREAKS, (line) => {
    const isOneLine = line.includes('|') || /^\s{0,3}#/.test(line);
    return line
      .replace(FIRST_BREAKS, '$1')
      .replace(LAST_BREAKS, isOneLine ? '' : '\\')
      .replace(BREAKS, isOneLine ? ' ' : '\\\n');
  });

/** The addresses of an autolink: "<https://…>" and "<a@b.pl>". But "vector<std::string>" is program code. */
const withoutForeignAddresses = (text: string) =>
  text.replace(/<([a-z][a-z\d+.-]*:(?!:)[^\s<>]*|[^\s@<>]+@[^\s@<>]+)>/gi, (link, inside: string) =>
    (inside.includes('@') && !inside.includes(':')) || isAllowedUrl(inside) ? link : '',
  );

export const withoutHtml = (text: string) =>
  withoutForeignAddresses(withSmallSigns(withLineBreaks(withoutElements(withoutComments(text)))).replace(TAG, ''));
