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

/** Whether a link leads to the web or to a mail, however its address is disguised. */
export function isAllowedUrl(url: string): boolean {
  // A reference may spell out another one.
  const plain = decoded(decoded(decoded(url)))
    .replace(INVISIBLE, '')
    .toLowerCase();
  return ALLOWED_LINK_SCHEMES.some((scheme) => plain.startsWith(scheme) && plain.length > scheme.length);
}
