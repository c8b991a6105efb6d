// Colours for code in notes and questions. One set of rules for all languages: the same line looks the same everywhere.

export type HighlightKind = 'plain' | 'kw' | 'str' | 'num' | 'com';
type HighlightToken = { kind: HighlightKind; text: string };

const KEYWORDS = new Set(
  `abstract boolean break byte case catch char class const continue default do double else enum extends final finally
  float for foreach if implements import instanceof int interface long new null package private protected public return
  short static super switch this throw throws try void while var let function true false def elif in not and or None
  True False lambda pass from as with yield async await of undefined typeof export struct using namespace template auto
  unsigned bool`.split(/\s+/),
);

const COMMENT = /\/\/.*|\/\*[^]*?\*\/|^[ \t]*#.*/;
const TEXT = /"(?:[^"\\\n]|\\.)*"|'(?:[^'\\\n]|\\.)*'/;
const NUMBER = /\b\d+(?:\.\d+)?[fFdDlL]?\b/;
const WORD = /\b[A-Za-z_]\w*\b/;
const TOKEN = new RegExp(`(${COMMENT.source})|(${TEXT.source})|(${NUMBER.source})|${WORD.source}`, 'gm');

export function highlightCode(code: string | null | undefined): HighlightToken[] {
  const tokens: HighlightToken[] = [];
  const add = (kind: HighlightKind, text: string) => {
    const last = tokens.at(-1);
    if (last?.kind === kind) last.text += text;
    else if (text) tokens.push({ kind, text });
  };

  const source = code ?? '';
  let end = 0;
  for (const match of source.matchAll(TOKEN)) {
    const [text, comment, string, number] = match;
    add('plain', source.slice(end, match.index));
    add(comment ? 'com' : string ? 'str' : number ? 'num' : KEYWORDS.has(text) ? 'kw' : 'plain', text);
    end = match.index + text.length;
  }
  add('plain', source.slice(end));
  return tokens;
}
