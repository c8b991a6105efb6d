import { describe, expect, test } from 'vitest';
import { inlineRuns, noteMath, type InlineRun } from './note-markup';
import { blocks, inlineSegments } from './short-markup';

/** Runs in short: "bi<text>" is bold and italic. */
const shortRun = ({ text, bold, italic, code, url }: InlineRun) => {
  const flags = (bold ? 'b' : '') + (italic ? 'i' : '') + (code ? 'c' : '') + (url ? `(${url})` : '');
  return flags ? `${flags}<${text}>` : text;
};

describe('in a note', () => {
  test.each<[string, string, string]>([
    ['nothing', '****', ''],
    ['bold, italics and code', 'a **b** *c* `d`', 'a b<b> i<c> c<d>'],
    ['a mark without its partner', '**a** b ** *c*', 'b<a> b ** i<c>'],
    ['signs alone', 'a * b, `c, 5 $', 'a * b, `c, 5 $'],
    ['bold italics', 'a ***b***', 'a bi<b>'],
    ['stars with a space', 'a *** b***', 'a b<* b*>'],
    ['nothing but a text in stars', '* a*', 'i< a>'],
    ['bold in italics', '*a **b** c*', '*a b<b> c*'],
    ['escaped signs', '\\*a\\* \\_b \\c \\<title\\>', '*a* _b \\c <title>'],
    ['bold over two lines', '**a\nb**', 'b<a\nb>'],
    ['no italics over two lines', '*a\nb* c', '*a\nb* c'],
    ['a link and code in bold', '**[a](https://b.pl/c_(d)) `e`**', 'b(https://b.pl/c_(d))<a>b< >bc<e>'],
    ['a link with a title', '[a](https://b.pl "Tytuł")', '(https://b.pl)<a>'],
    ['an address', 'Zobacz <https://b.pl/c?d=*e*>.', 'Zobacz (https://b.pl/c?d=*e*)<https://b.pl/c?d=*e*>.'],
    ['mail', '[Sekretariat](mailto:a@b.pl?subject=c) lub <a@b.pl>', 'Sekretariat (a@b.pl) lub a@b.pl'],
    ['other addresses', '[*a*](HTTPS://b.pl) [c](javascript:d)', '[i<a>](HTTPS://b.pl) [c](javascript:d)'],
    ['an escaped link', '\\[a\\](https://b.pl)', '[a](https://b.pl)'],
    ['escaped backticks', '\\`a\\` \\\\`b\\`', '`a` \\c<b\\>'],
    ['elements of an array', 'tab[i][j] = f[0](x)', 'tab[i][j] = f[0](x)'],
    ['a formula', '**$x^2$** i $$\\frac{a}\n{b}$$', 'b<x²> i \\fraca b'],
    ['products', '$2*3*4 = 24$ i *a*', '2*3*4 = 24 i i<a>'],
    ['words of a language', '$a^*b^*$', 'a^*b^*'],
    ['a set', '$A = \\{1,2\\}$', 'A = {1,2}'],
    ['prices', 'Od $5 do $6, a US\\$7 **za 8$**', 'Od $5 do $6, a US$7 b<za 8$>'],
    ['prices in bold', '**5$** i **6$**', 'b<5$> i b<6$>'],
  ])('%s', (_, text, runs) => {
    expect(inlineRuns(text).map(shortRun).join('')).toBe(runs);
  });

  test('formulas alone can be read, too', () => {
    expect(noteMath('$x_1$ za 5 $')).toBe('x₁ za 5 $');
  });
});

describe('in a short text', () => {
  test.each<[string, string, string]>([
    ['bold, italics and code', 'a **b** *c* `d*e*`', 'text:a |bold:b|text: |italic:c|text: |code:d*e*'],
    ['italics in bold', '**a *b* c**', 'text:**a |italic:b|text: c**'],
    ['three stars', 'a ***b***', 'text:a *|bold:b|text:*'],
    ['nothing but three stars', '***', 'text:***'],
    ['stars in two rows', '* *\n****', 'text:* *\n****'],
    ['bold over two lines', '**a\nb**', 'bold:a\nb'],
    ['a backslash', '\\*a*', 'text:\\|italic:a'],
    [
      'a part of a word',
      'm**o**rze, ż**ó**łw, *pod*pis',
      'text:m|bold:o|text:rze, ż|bold:ó|text:łw, |italic:pod|text:pis',
    ],
    ['products', 'int v = a*b*c;', 'text:int v = a*b*c;'],
    ['powers', '2**3**2', 'text:2**3**2'],
    ['a comment in code', '/*x*/ /**y**/', 'text:/*x*/ /**y**/'],
    ['formulas', '**$x^2$** *$y_1$*', 'bold:x²|text: |italic:y₁'],
    ['raised stars in bold', '**$z^*$** i **$w^*$**', 'bold:z^*|text: i |bold:w^*'],
    ['exponents', '2^*n*, *a*^*m*, b^*', 'text:2^|italic:n|text:, |italic:a|text:^|italic:m|text:, b^*'],
  ])('%s', (_, text, segments) => {
    const short = inlineSegments(text).map((segment) => `${segment.kind}:${segment.text}`);
    expect(short.join('|')).toBe(segments);
  });
});

test('an explanation is a block for each line', () => {
  const text = '## Wynik\r\n\n12) a\n 3. b\n• c\n- \n#d\n---';
  expect(blocks(text)).toEqual([
    { kind: 'h', text: 'Wynik' },
    { kind: 'li', text: 'a', n: '12' },
    { kind: 'li', text: 'b', n: '3' },
    { kind: 'li', text: 'c' },
    { kind: 'p', text: '-' },
    { kind: 'p', text: '#d' },
    { kind: 'p', text: '---' },
  ]);
});

// A busy machine takes its time, and sometimes too much of it: so there are further tries.
test.each([
  ['powers', 'a**2 ** '.repeat(6000)],
  ['open marks', ' **a'.repeat(12_000)],
  ['bold letters', '**a**1'.repeat(10_000)],
])('a paragraph may have any number of %s', { retry: 2 }, (_, text) => {
  const began = performance.now();
  inlineRuns(text);
  inlineSegments(text);
  expect(performance.now() - began).toBeLessThan(500);
});
