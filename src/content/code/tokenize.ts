// Colours for code that a lesson explains line by line, by the rules of its language. Code in notes and questions has
// one set of rules for all languages: see highlight.ts.

export type CodeTokenKind = 'comment' | 'string' | 'number' | 'keyword' | 'type' | 'plain';
type CodeToken = { kind: CodeTokenKind; text: string };

const words = (text: string) => new Set(text.split(/\s+/));

const SHELLS = words('bash sh shell zsh');
const HASH_COMMENTS = new Set([...SHELLS, 'python', 'py']);
const C_FAMILY = words('c cpp c++ csharp cs c#');

const KEYWORDS = words(
  `public private protected static final void int double float long char boolean byte short new return if else for while
  do class interface enum record extends implements import package true false null this super try catch finally throw
  throws switch case default break continue var abstract synchronized instanceof yield const let function async await
  export from undefined typeof of in def lambda None True False elif and or not is pass with as print`,
);
const C_KEYWORDS = words(
  'struct typedef unsigned signed sizeof namespace using string bool auto template typename nullptr',
);
const SHELL_KEYWORDS = words('fi then done echo esac local');
const SQL_KEYWORDS = words(
  `select from where insert into values update set delete create table alter drop join left right inner outer on group by
  order having limit as and or not null distinct union index primary key foreign references is in like between case when
  then else end`,
);

const BLOCK = String.raw`/\*[^]*?\*/`;
const QUOTED = String.raw`"(?:[^"\\\n]|\\.)*"|'(?:[^'\\\n]|\\.)*'|` + '`(?:[^`\\\\]|\\\\.)*`';

/** The last alternative matches any character, so that no text is lost. */
const grammar = (comment: string) =>
  new RegExp(String.raw`(${comment}|${BLOCK})|(${QUOTED})|(\b\d+(?:\.\d+)?\b)|(\b[A-Za-z_]\w*)|\s+|[^]`, 'g');

const SQL = grammar('--[^\\n]*');
const HASH = grammar('(?://|#)[^\\n]*');
const C = grammar('//[^\\n]*');

function kindOfWord(word: string, language: string): CodeTokenKind {
  const isKeyword =
    language === 'sql'
      ? SQL_KEYWORDS.has(word.toLowerCase())
      : KEYWORDS.has(word) ||
        (C_FAMILY.has(language) && C_KEYWORDS.has(word)) ||
        (SHELLS.has(language) && SHELL_KEYWORDS.has(word));
  if (isKeyword) return 'keyword';
  return /^[A-Z]/.test(word) ? 'type' : 'plain';
}

export function tokenize(code: string, language?: string | null): CodeToken[] {
  const name = (language ?? '').trim().toLowerCase();
  const tokens: CodeToken[] = [];
  for (const match of code.matchAll(name === 'sql' ? SQL : HASH_COMMENTS.has(name) ? HASH : C)) {
    const [text, comment, string, number, word] = match;
    const kind = comment ? 'comment' : string ? 'string' : number ? 'number' : word ? kindOfWord(word, name) : 'plain';
    const last = tokens.at(-1);
    if (kind === 'plain' && last?.kind === 'plain') last.text += text;
    else tokens.push({ kind, text });
  }
  return tokens;
}

/** Returns at least one line, and an empty last one if the code ends with a line break. */
export function tokenizeLines(code: string, language?: string | null): CodeToken[][] {
  let line: CodeToken[] = [];
  const lines = [line];
  for (const { kind, text } of tokenize(code, language)) {
    for (const [index, piece] of text.split('\n').entries()) {
      if (index > 0) lines.push((line = []));
      if (piece) line.push({ kind, text: piece });
    }
  }
  return lines;
}
