/** More than these are a text, and drawn as one. */
const MAX_LARGE = 3;

type Patterns = { all: RegExp; pictures: RegExp };
let patterns: Patterns | null | undefined;

/** Older phones refuse these patterns, and then no message is "only emoji". */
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

/** What a reader sees as one character each. A phone's engine can't tell, but in emoji joiners are all that matters. */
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
