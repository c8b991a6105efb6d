import { expect, test } from 'vitest';
import { tokenize, tokenizeLines } from './tokenize';

const marked = (code: string, language?: string | null) =>
  tokenize(code, language)
    .map(({ kind, text }) => (kind === 'plain' ? text : `${kind}<${text}>`))
    .join('');

test.each<[string | null | undefined, string, string]>([
  [undefined, 'int a = b; // c', 'keyword<int> a = b; comment<// c>'],
  [null, 'If # x', 'type<If> # x'],
  [' Python ', 'echo None # x // y', 'echo keyword<None> comment<# x // y>'],
  ['py', 'a // b', 'a comment<// b>'],
  ['bash', 'echo "$1" # x', 'keyword<echo> string<"$1"> comment<# x>'],
  ['SQL', 'SELECT Id FROM osoby -- x', 'keyword<SELECT> type<Id> keyword<FROM> osoby comment<-- x>'],
  ['sql', 'a # b', 'a # b'],
  ['c++', 'string s', 'keyword<string> s'],
  ['java', 'string s', 'string s'],
  ['js', '`a\n${b}` 1.5 1e5 0x1F x1 X1 _x', 'string<`a\n${b}`> number<1.5> 1e5 0x1F x1 type<X1> _x'],
  ['c', '"open int\nint', '"open keyword<int>\nkeyword<int>'],
  ['c', "/* a */'b''c'", "comment</* a */>string<'b'>string<'c'>"],
  ['c', '/* open', '/* open'],
  ['c', '', ''],
])('%s: %j', (language, code, expected) => {
  expect(marked(code, language)).toBe(expected);
});

test.each([
  ['', [[]]],
  ['a\n', [['plain:a'], []]],
  ['/* a\nb\nc */ d', [['comment:/* a'], ['comment:b'], ['comment:c */', 'plain: d']]],
  ['a\r\n\nB', [['plain:a\r'], [], ['type:B']]],
])('the lines of %j', (code, expected) => {
  expect(tokenizeLines(code).map((line) => line.map(({ kind, text }) => `${kind}:${text}`))).toEqual(expected);
});
