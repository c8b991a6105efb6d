import { describe, expect, test } from 'vitest';
import { DIAGRAM_GEOMETRY, DIAGRAM_NARROW_GEOMETRY, DIAGRAM_TIGHT_GEOMETRY } from './geometry';
import { estimateTextWidth, fitLabel, wrapText } from './text';

test('each kind of character has its width', () => {
  expect(estimateTextWidth('Wi-Fi 5', 10)).toBeCloseTo(36.4);
  expect(estimateTextWidth('Ż→ó😀', 10)).toBeCloseTo(28.4);
});

test.each([
  [' \n', 40, 15, ['']],
  ['ala ma kota', 40, 15, ['ala', 'ma', 'kota']],
  ['abcdefghijk', 57, 10, ['abcdefgh-', 'ijk']],
  ['to abcdefghijk', 57, 10, ['to', 'abcdefgh-', 'ijk']],
])('%j within %i at size %i', (text, width, size, lines) => {
  expect(wrapText(text, width, size)).toEqual(lines);
});

describe('a label fits its node', () => {
  test.each([
    ['with room to spare', 'Pamięć podręczna procesora', DIAGRAM_GEOMETRY, 15, ['Pamięć podręczna', 'procesora']],
    ['in a wider box', 'Konstantynopolitańczyk', DIAGRAM_GEOMETRY, 15, ['Konstantynopolitańczyk']],
    ['in smaller letters', 'Dziedziczenie', DIAGRAM_TIGHT_GEOMETRY, 12.5, ['Dziedziczenie']],
    ['broken', 'Internacjonalizacja', DIAGRAM_TIGHT_GEOMETRY, 10.7, ['Internacjonaliz-', 'acja']],
    ['without words', ' ', DIAGRAM_NARROW_GEOMETRY, 14, ['']],
  ])('%s', (_, label, geometry, fontSize, lines) => {
    expect(fitLabel(label, geometry)).toMatchObject({ fontSize, lines });
  });
});
