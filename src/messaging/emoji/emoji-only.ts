/** A message with more emoji than this is drawn as text. */
const MAX_LARGE = 3;

type Patterns = { all: RegExp; pictures: RegExp };
let patterns: Patterns | null | undefined;

/** Null on older phones, which reject these patterns: there no message counts as "only emoji". */
function readPatterns(): Patterns | null {
  try {
    return {
      all: new RegExp(
        '^(?:[\\p{Extended_Pictographic}\\p{Emoji_Modifier}\\p{Regional_Indicator}\\u200d]|\\ufe0f|\\u20e3)+$',
        'u',
      ),
      pictures: new RegExp('\\p{Extended_Pictographic}', 'gu'),
    };
  } catch {
    return null;
  }
}

/** Counts what a reader sees as characters. A phone's engine can't, but for emoji counting the joiners is enough. */
const countCharacters = (text: string, pictures: number) =>
  'Segmenter' in Intl
    ? [...new Intl.Segmenter('pl').segment(text)].length
    : Math.max(1, pictures - text.split('\u200d').length + 1);

/** A message of up to three emoji and nothing else, which is drawn large. */
export function isEmojiOnly(text: string): boolean {
  patterns = patterns === undefined ? readPatterns() : patterns;
  const dense = text.replace(/\s/g, '');
  const pictures = patterns?.all.test(dense) ? dense.match(patterns.pictures) : null;
  return pictures !== null && countCharacters(dense, pictures.length) <= MAX_LARGE;
}
