// Finds emoji by Polish and English words and by shortcodes, whatever the case and the accents.

import { fold } from '../match';
import { emojiData, FLAGS, type EmojiRecord } from './dataset';

let folded: { records: readonly EmojiRecord[]; words: string[][] } = { records: [], words: [] };

/** The words of each emoji. Folding them one by one, or at each letter that is typed, would take a phone too long. */
function foldedWords(): string[][] {
  const records = emojiData();
  if (folded.records !== records) {
    const lines = records.map(({ n, k }) => [...n.split(/[\s:,]+/), ...k].join('\t'));
    const words = fold(lines.join('\n'))
      .split('\n')
      .map((line) => line.split('\t'));
    folded = { records, words };
  }
  return folded.words;
}

const rank = (word: string, query: string, [same, start, inside]: readonly [number, number, number]) =>
  word === query ? same : word.startsWith(query) ? start : word.includes(query) ? inside : 0;

function scoreOf({ s, g }: EmojiRecord, words: string[], query: string): number {
  const byWord = [5, 3, query.length >= 3 ? 1 : 0] as const;
  const score = Math.max(
    ...s.map((code) => rank(code, query, [6, 4, 2])),
    ...words.map((word) => rank(word, query, byWord)),
  );
  // "pol" finds many things before the flags of Poland and Polynesia.
  return g === FLAGS ? Math.min(score, 3) : score;
}

/** The best first. */
export function search(query: string, limit = 40): EmojiRecord[] {
  const wanted = fold(query.trim());
  if (wanted === '') return [];
  const words = foldedWords();
  return emojiData()
    .map((record, index) => ({ record, score: scoreOf(record, words[index]!, wanted) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .slice(0, limit)
    .map(({ record }) => record);
}

export type EmojiSuggestion = {
  /** What was typed after the colon. */
  query: string;
  /** Where the colon stands. */
  start: number;
  items: EmojiRecord[];
};

/** For the ":word" that is being typed before the caret. */
export function suggest(text: string, caret: number, limit = 5): EmojiSuggestion | null {
  const query = /(?:^|\s):([\w+-]{2,})$/.exec(text.slice(0, caret))?.[1];
  const items = query ? search(query, limit) : [];
  return query && items.length > 0 ? { query, start: caret - query.length - 1, items } : null;
}

/** The shortcode that best explains why the emoji was found. */
export function bestShortcode({ s }: EmojiRecord, query: string): string {
  const wanted = fold(query);
  return s.find((code) => code.startsWith(wanted)) ?? s[0]!;
}
