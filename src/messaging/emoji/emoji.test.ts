import { beforeAll, expect, test, vi } from 'vitest';
import { byGlyph, byShortcode, emojiData, hasEmojiData, loadEmojiData, EMOJI_GROUPS } from './dataset';
import { isEmojiOnly } from './emoji-only';
import { bestShortcode, search, suggest } from './search';
import { deleteGraphemeBefore, applyShortcodes, insertEmoji, replaceEmoticons } from './typing';

const found = (query: string, limit?: number) => search(query, limit).map(({ e }) => e);

beforeAll(async () => {
  expect(applyShortcodes(':+1:', 4)).toBeNull();
  expect(applyShortcodes('<3 ', 3)).toEqual({ text: '❤️ ', caret: 3, emoji: '❤️' });
  await Promise.all([loadEmojiData(), loadEmojiData()]);
  expect(hasEmojiData()).toBe(true);
});

test('no shortcode and no glyph belongs to two emoji, and all belong to a group of the panel', () => {
  const records = emojiData();
  const codes = records.flatMap(({ s }) => s);
  const glyphs = records.flatMap(({ e, v = [] }) => [e, ...v]);
  expect(new Set(codes).size).toBe(codes.length);
  expect(new Set(glyphs).size).toBe(glyphs.length);
  expect([...new Set(records.map(({ g }) => g))]).toEqual(EMOJI_GROUPS.map(({ g }) => g));
  expect([0, 1].map((group) => records.filter(({ g }) => g === group).length)).toEqual([171, 388]);
  expect(records.filter(({ v }) => v).length).toBe(323);
  expect(byGlyph('🧔🏿‍♂️')).toMatchObject({ n: 'mężczyzna z brodą' });
});

test.each([
  ['kciuk', '👍️'],
  ['serce', '❤️'],
  ['smile', '😄'],
  ['KOCHAM', '❤️'],
  ['usmiech', '😀'],
  ['łza', '😂'],
])('“%s” finds %s among the first', (query, glyph) => expect(found(query, 16)).toContain(glyph));

test('case and accents change nothing, blanks find nothing, flags come last', () => {
  expect(found('Uśmiech')).toEqual(found('usmiech'));
  expect(found('  ')).toEqual([]);
  expect(found('uśmiech', 3)).toHaveLength(3);
  expect(found('pl', 200).findIndex((glyph) => glyph === '🇵🇱')).toBeGreaterThan(0);
  expect(byShortcode('-1')?.e).toBe('👎️');
});

test.each([
  ['a :sm', 5, { query: 'sm', start: 2 }],
  [':SM', 3, { query: 'SM', start: 0 }],
  [':smile jutro', 4, { query: 'smi', start: 0 }],
  ['a:sm', 4, null],
  [':s', 2, null],
  [':śm', 3, null],
  [':qqqq', 5, null],
])('“%s” with the caret at %i suggests %o', (text, caret, expected) => {
  const suggestion = suggest(text, caret);
  if (!expected) expect(suggestion).toBeNull();
  else {
    expect(suggestion).toMatchObject(expected);
    expect(suggestion!.items).toHaveLength(5);
    expect(bestShortcode(suggestion!.items[0]!, suggestion!.query)).toMatch(/^sm/);
  }
});

test.each([
  ['ok :+1:', '', 'ok 👍️', '👍️'],
  ['super:SMILE:', ' b', 'super😄 b', '😄'],
  ['x = a:b:', 'c', null, null],
  ['1:100:', '', null, null],
  [':+1::smile:', '', ':+1:😄', '😄'],
  ['tak :) ', 'b', 'tak 🙂 b', '🙂'],
  [':)', '', null, null],
  ['a:) ', '', null, null],
  [':d ', '', null, null],
  [':nieznane:', '', null, null],
])('“%s|%s” becomes %s', (before, after, text, emoji) =>
  expect(applyShortcodes(before + after, before.length)).toEqual(
    text && { text, emoji, caret: text.length - after.length },
  ),
);

test('emoticons that stand alone are sent as emoji', () => {
  expect(replaceEmoticons(':) :D :d <3 ;-)')).toBe('🙂 😄 :d ❤️ 😉');
  expect(replaceEmoticons('http://a:( a:) :):)')).toBe('http://a:( a:) :):)');
  expect(insertEmoji('ab', 1, 1, '😀')).toEqual({ text: 'a😀b', caret: 3 });
});

const ONLY_EMOJI: [string, boolean][] = [
  ['😀😀😀', true],
  ['😀 😀 😀', true],
  ['😀😀😀😀', false],
  ['👨‍👩‍👧‍👦', true],
  ['👍🏽', true],
  ['❤️', true],
  ['🇵🇱', false],
  ['1️⃣', false],
  ['', false],
  ['ok 😀', false],
];

test.each(ONLY_EMOJI)('“%s” is only emoji: %s', (text, expected) => {
  expect(isEmojiOnly(text)).toBe(expected);
  // As on a phone.
  vi.stubGlobal('Intl', {});
  expect(isEmojiOnly(text)).toBe(expected);
  vi.unstubAllGlobals();
});

test.each([
  ['kot', 'ko'],
  ['👍🏽', ''],
  ['a👨🏽‍👩‍👧‍👦', 'a'],
  ['é', ''],
  ['1️⃣', ''],
  ['🇵🇱🇺🇦', '🇵🇱'],
  ['🇵🇱🇺', '🇵🇱'],
  ['a🏴󠁧󠁢󠁳󠁣󠁴󠁿', 'a'],
  ['a‍b', ''],
])('backspace after “%s” leaves “%s”', (text, left) => {
  expect(deleteGraphemeBefore(text, 99)).toEqual({ text: left, caret: left.length });
  expect(deleteGraphemeBefore(`${text}!`, text.length)).toEqual({ text: `${left}!`, caret: left.length });
  expect(deleteGraphemeBefore(text, 0)).toEqual({ text, caret: 0 });
});
