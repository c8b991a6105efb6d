// Which links of a text are kept, and where they may lead.

const ALLOWED_LINK_SCHEMES = ['http:', 'https:', 'mailto:'] as const;

const CHARACTERS = new Map([
  ['colon', ':'],
  ['tab', '\t'],
  ['newline', '\n'],
  ['lpar', '('],
  ['rpar', ')'],
  ['sol', '/'],
  ['amp', '&'],
  ['lt', '<'],
  ['gt', '>'],
  ['quot', '"'],
  ['apos', "'"],
  ['nbsp', ' '],
]);

const fromCode = (digits: string, base: number) =>
  String.fromCodePoint(Math.min(Number.parseInt(digits, base), 0x10ffff));

const decoded = (text: string) =>
  text
    .replace(/&#x([\da-f]+);?/gi, (_, digits) => fromCode(digits, 16))
    .replace(/&#(\d+);?/g, (_, digits) => fromCode(digits, 10))
    .replace(/&([a-z]+);?/gi, (reference, name) => CHARACTERS.get(name.toLowerCase()) ?? reference);

const INVISIBLE = /[\p{Cc} \u00AD\u200B-\u200F\u2028\u2029\u2060\uFEFF]/gu;

/** Whether a link leads to a web page or an email address, however it is disguised. */
export function isAllowedUrl(url: string): boolean {
  // A decoded character reference may contain another one.
  const plain = decoded(decoded(decoded(url)))
    .replace(INVISIBLE, '')
    .toLowerCase();
  return ALLOWED_LINK_SCHEMES.some((scheme) => plain.startsWith(scheme) && plain.length > scheme.length);
}

const TITLE = '"[^"\\n]*"|\'[^\'\\n]*\'|\\([^()\\n]*\\)';
/** A "[" right after a letter, a digit or a "]" is program code: "tab[i][j]". */
const TEXT = '(?:(!)|(?<![A-Za-z0-9À-ž\\]]))\\[((?:[^[\\]\\\\]|\\\\[^\\n])*)\\]';

const INLINE = new RegExp(
  `${TEXT}\\(\\s*(?!\\s)(<[^<>\\n]*>|(?:[^\\s()]|\\([^\\s()]*\\))*)(\\s+(?:${TITLE}))?\\s*\\)`,
  'g',
);
const REFERENCE = new RegExp(`${TEXT}\\[([^[\\]\\n]*)\\]`, 'g');
const DEFINITION = new RegExp(
  `^ {0,3}\\[([^\\]\\n]+)\\]:[ \\t]*(<[^<>\\n]*>|\\S+)(?:[ \\t]+(?:${TITLE}))?[ \\t]*$`,
  'gm',
);

const bare = (target: string) => /^<([^]*)>$/.exec(target)?.[1] ?? target;
const keyOf = (label: string) => label.trim().toLowerCase();

/** "[Wynik]: 42" is not a link definition. */
const isAddress = (target: string) => /^(?:[a-z][a-z\d+.-]+:|\.{0,2}\/|#)/i.test(target);

/** The names of all links that a text defines. */
export const definedIn = (text: string) =>
  Array.from(text.matchAll(DEFINITION))
    .filter(([, , target = '']) => isAddress(bare(target)))
    .map(([, label = '']) => keyOf(label));

/** Replaces pictures and forbidden links with their texts. */
export function withoutForeignLinks(text: string, defined: ReadonlySet<string>): string {
  const allowed = new Set<string>();
  return text
    .replace(DEFINITION, (line, label, target) => {
      const address = bare(target);
      if (!isAddress(address)) return line;
      if (!isAllowedUrl(address)) return '';
      allowed.add(keyOf(label));
      return line;
    })
    .replace(INLINE, (_, picture, label, target, title = '') =>
      !picture && isAllowedUrl(bare(target)) ? `[${label}](${target}${title})` : label,
    )
    .replace(REFERENCE, (link, picture, label, reference) => {
      const key = keyOf(reference || label);
      return picture || (defined.has(key) && !allowed.has(key)) ? label : link;
    });
}
