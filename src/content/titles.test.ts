import { expect, test } from 'vitest';
import { parseMarkdown } from './markdown/parse';
import type { FragmentScreen } from './screens/types';
import { introBlocks, screenTitle } from './titles';

test('a first heading that repeats the title goes', () => {
  const titled = parseMarkdown('### **Pętle**  w  `C`\n\na\n\n# Pętle w C');
  expect(introBlocks(titled, 'pętle w c')).toEqual(titled.slice(1));
  expect(introBlocks(titled, 'Pętle')).toEqual(titled);
  expect(introBlocks([], '')).toEqual([]);
});

test.each<[FragmentScreen['type'], string, string | null, string | null]>([
  ['CODE', ' Pętla for ', 'Pętle', 'Pętla for'],
  ['CODE', 'Kod:', 'Pętle', null],
  ['CODE', '!!!', null, '!!!'],
  ['TEXT', '!!!', null, null],
  ['DIAGRAM', 'Schemat', ' Pętle ', 'Pętle'],
  ['DIAGRAM', 'Schemat', ' ', null],
])('the title of a %s screen with the caption "%s" in "%s": %s', (type, caption, fragment, title) => {
  expect(screenTitle({ id: 'a', type, caption }, fragment)).toBe(title);
});
