import { expect, test } from 'vitest';
import { highlightCode } from './highlight';

const marked = (code: string) =>
  highlightCode(code)
    .map(({ kind, text }) => (kind === 'plain' ? text : `${kind}<${text}>`))
    .join('');

test.each([
  ['int x = 5; // five', 'kw<int> x = num<5>; com<// five>'],
  ['a /* one\ntwo */ b', 'a com</* one\ntwo */> b'],
  ['a /* never closed, if', 'a /* never closed, kw<if>'],
  ['  #include <a>\nx # y', 'com<  #include <a>>\nx # y'],
  ["\"http://x\" + 'it\\'s'", "str<\"http://x\"> + str<'it\\'s'>"],
  ['"open\nreturn', '"open\nkw<return>'],
  ['1.5f 10L 0x1F 1e5 1.2.3', 'num<1.5f> num<10L> 0x1F 1e5 num<1.2>.num<3>'],
  ['True true TRUE for1 for_', 'kw<True> kw<true> TRUE for1 for_'],
  ['// one\n// two', 'com<// one>\ncom<// two>'],
  ['', ''],
])('%j', (code, expected) => {
  expect(marked(code)).toBe(expected);
  expect(
    highlightCode(code)
      .map(({ text }) => text)
      .join(''),
  ).toBe(code);
});
