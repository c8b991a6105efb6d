import { describe, expect, test } from 'vitest';
import { escapeInline } from '../escapes';
import { inlineRuns } from '../inline/note-markup';
import { isAllowedUrl } from './links';
import { markdownBlocks, sanitizeMarkdown, withSignsAndBreaks } from './sanitize';

const FENCE = '```';

describe('stays as written', () => {
  test.each([
    ['markup', '**a** _b_\n\n- c\n\n|d|\n|-|\n\n$x^2$'],
    ['text in angle brackets', '<Tytuł> <my-tag> vector<std::string> 3 < 4 \\<title\\> \\\\\\<b>'],
    ['comparisons', 'v<s/t, x a<b i a=5, to b>5 b <a + c. i<s/2 s>0 <b, c> a<b a>c <b i c> x<i t=2 h>1'],
    ['code', '`<b>` ``<i>`</i>`` `a\\`<u\\>'],
    ['code between fences', `${FENCE}<b>\n<script>\n${FENCE}`],
    ['code in a list', `- ${FENCE}html\n  <b>\n  ${FENCE}\n- a`],
    ['code in a quote', `> ${FENCE}\n> <b>\n> ${FENCE}`],
    ['links to the web and to a mail', '[a](https://b.pl "c") [d](HTTP://e.pl/f_(g)) <https://b.pl> <a@b.pl>'],
    ['a link by its name', '[a][B] [b][]\n\n[b]: https://b.pl'],
    ['elements of an array', 'tab[i][j] $A[i][j]$ f[0](x) [1][2]'],
    ['a remark', '[Uwaga]: pamiętaj o średniku\n[Wynik]: 42'],
  ])('%s', (_, text) => {
    expect(sanitizeMarkdown(text)).toBe(text);
  });
});

describe('is taken out', () => {
  test.each([
    ['tags', 'a <b class="c">d</b> <img src=x onerror=alert(1)>e', 'a d e'],
    ['tags', '<p class="a > b" id=c hidden>d</p><input disabled>e<a href = \'/f\' >g</a >', 'deg'],
    ['tags without an end', 'a <b to\nc\n<img src="x" hidden \nd', 'a \nc\n\nd'],
    ['comments', 'a<!-- > -->b<!doctype c>d<?php', 'abd<?php'],
    ['a script', 'a<SCRIPT>b</b></script >c<script>d\ne', 'ac'],
    ['nothing but the tag of an element that never ends', 'Typ List<Object> przechowuje', 'Typ List przechowuje'],
    ['what follows code', `- ${FENCE}\n  <b>\n    ${FENCE}\n<b>a`, `- ${FENCE}\n  <b>\n    ${FENCE}\na`],
    ['pictures', '![a](https://b.pl/c.png) ![d][e]', 'a d'],
    ['links to anywhere else', '[a](/b) [c](#d) [e](javascript:alert(1)) [f](https:) <tel:1>', 'a c e f '],
    ['links that are defined to anywhere else', '[a][b]\n[b]: javascript:alert(1)', 'a\n'],
    ['links that are defined beyond code', `[a][b]\n${FENCE}\n${FENCE}\n[b]: /c`, `a\n${FENCE}\n${FENCE}\n`],
    ['space in a link', '[a]( <https://b.pl>  "c" )', '[a](<https://b.pl>  "c")'],
  ])('%s', (_, text, sanitized) => {
    expect(sanitizeMarkdown(text)).toBe(sanitized);
  });
});

test.each([
  ['in a text', 'a<br>b<br />\nc', [{ kind: 'paragraph', text: 'a\nb\nc' }]],
  ['in a heading', '# a<br>b', [{ kind: 'heading', text: 'a b' }]],
  ['in a table', '|a<br>b|\n|-|', [{ kind: 'table', header: ['a b'] }]],
  ['alone', 'a\n<br>\nb', [{ text: 'a' }, { text: 'b' }]],
  ['in a list', '- a<br>b<br>c', [{ items: [{ blocks: [{ text: 'a\nb\nc' }] }] }]],
])('a line break %s', (_, text, blocks) => {
  expect(markdownBlocks(text)).toMatchObject(blocks);
});

test.each([
  ['CH<sub>4</sub> i 10<sup>3</sup>, <sub>e', 'CH₄ i 10³, e'],
  ['a<br/>b\n\n|CO<sub>2</sub><br>c|\n|-|', 'a\\\nb\n\n|CO₂ c|\n|-|'],
  ['<b>a</b> <!-- c --> <svg>d</svg> [e](/f) ![g](h) x<s', null],
  ['`a<br>` $x<sub>y</sub>$ \\<br> \\*\n\n```html\nH<sub>2</sub>\n```\n~~~\n<br>', null],
])('of a note that stays as typed, only signs and line breaks are read: %s', (text, read) => {
  expect(withSignsAndBreaks(text)).toBe(read ?? text);
});

test('a plain text comes through as it is', () => {
  const text = 'Znacznik <title> i *jego* `treść` [a](https://b.pl) C:\\d {e} #f |g| ~h~ <!-- i';
  expect(inlineRuns(sanitizeMarkdown(escapeInline(text)))).toEqual([{ text }]);
  expect(escapeInline(' a\n b ')).toBe('a b');
});

test.each([
  ['mailto:a@b.pl', true],
  ['mailto:', false],
  ['HTTPS://b.pl', true],
  ['&#104;ttp&#x3A;//b.pl', true],
  ['&amp;#104;ttp&colon;//b.pl', true],
  ['ht\u200Btp\t:\u00AD//b.pl', true],
  ['java&Tab;script:alert(1)', false],
  ['&#99999999999;http://b.pl', false],
  ['//b.pl', false],
])('%s is a link: %s', (url, allowed) => {
  expect(isAllowedUrl(url)).toBe(allowed);
});

test.each([
  ['backticks', '`a``b```'.repeat(5000)],
  ['comments', '<!-- > '.repeat(10_000)],
  ['elements', '<svg '.repeat(10_000)],
  ['brackets', '['.repeat(50_000)],
  ['open links', `[a](${' '.repeat(50_000)}`],
  ['line breaks', `a${'<br>'.repeat(20_000)}b`],
  ['addresses and titles of links', '[a](<'.repeat(20_000) + '[a](b ('.repeat(20_000)],
  ['addresses', '<a@'.repeat(20_000)],
  ['comparisons', `a<b ${'i '.repeat(25_000)}${'x <b i="'.repeat(5000)}`],
  ['attributes', `<p${' a="b" c=d e'.repeat(5000)}, `],
])('takes any number of %s at once', (_, text) => {
  const began = performance.now();
  sanitizeMarkdown(text);
  expect(performance.now() - began).toBeLessThan(500);
});
