// node scripts/emoji-data.mjs: writes the emoji of the messages' emoji panel, after an update of emojibase-data.

import { writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const require = createRequire(import.meta.url);
const polish = require('emojibase-data/pl/data.json');
const english = new Map(require('emojibase-data/en/data.json').map((one) => [one.hexcode, one]));
const shortcodes = require('emojibase-data/en/shortcodes/emojibase.json');

/** Bare skin tones and the like: nothing to send by themselves. */
const COMPONENTS = 2;
const MAX_KEYWORDS = 14;
const TONES = /[\u{1F3FB}-\u{1F3FF}]/gu;

const byUnit = (a, b) => (a < b ? -1 : a > b ? 1 : 0);
const tagsOf = ({ tags = [] } = {}) => [...new Set(tags.map((tag) => tag.toLowerCase()))].toSorted(byUnit);

function keywordsOf({ label, hexcode, tags }) {
  const nameWords = label.toLowerCase().split(/[\s:,]+/);
  const words = [...new Set([...tagsOf({ tags }), ...tagsOf(english.get(hexcode))])];
  // A word of the name, or the beginning of another keyword, finds nothing new.
  return words
    .filter((word) => !nameWords.includes(word) && !words.some((other) => other !== word && other.startsWith(word)))
    .slice(0, MAX_KEYWORDS);
}

/** The five forms of an emoji that takes one skin tone. Groups of people take several. */
function tonesOf({ skins = [] }) {
  const toned = skins.filter(({ tone }) => typeof tone === 'number').toSorted((a, b) => a.tone - b.tone);
  const glyphs = toned.map(({ emoji }) => emoji);
  return glyphs.length === 5 && glyphs.every((glyph) => glyph.match(TONES)?.length === 1) ? { v: glyphs } : {};
}

const records = polish
  .filter(({ group }) => group !== undefined && group !== COMPONENTS)
  .toSorted((a, b) => a.order - b.order)
  .map((one) => ({
    e: one.emoji,
    n: one.label,
    s: [shortcodes[one.hexcode]].flat().toSorted((a, b) => a.length - b.length || byUnit(a, b)),
    k: keywordsOf(one),
    g: one.group,
    ...tonesOf(one),
  }));

// A line for each. As a text, for a browser reads JSON faster than code; and all of it in plain letters, since one
// other sign makes the phone keep two bytes for each.
const escaped = (sign) => `\\\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`;
const lines = records.map((record) => JSON.stringify(record).replace(/[^ -~]/g, escaped)).join(',\n');
const file = `// Written by scripts/emoji-data.mjs.\nexport const DATA: string = \`[\n${lines}\n]\`;\n`;
writeFileSync(new URL('../src/messaging/emoji/data.ts', import.meta.url), file);
