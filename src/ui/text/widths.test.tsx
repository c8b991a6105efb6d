import { expect, test } from 'vitest';
import { Text } from './Text';
import { wordWidth, wordWidthIn } from './widths';

test.each([
  // As wide as a browser draws them in semi-bold type of 100 px.
  ['Podsumowanie', 739],
  ['Nagranie', 438],
  ['18:00–19:00', 624],
  ['Poniedziałek, 4 stycznia', 642],
  ['optymalizacyjnych', 908],
])('"%s" has room for its longest word, and little more', (text, drawn) => {
  const width = (100 * wordWidth(text, 'body', 1)) / 15;
  expect(width).toBeGreaterThanOrEqual(drawn);
  expect(width).toBeLessThan(1.06 * drawn);
});

test('of several texts the one that needs most counts, as far as it follows the reader’s type', () => {
  const texts = (
    <>
      <Text variant="row">Ania</Text>
      {null}
      <Text variant="label" upper>
        Nauka dziś
      </Text>
    </>
  );
  expect(wordWidthIn([texts], 2)).toBe(wordWidth('Ania', 'row', 2));
  expect(wordWidthIn([texts], 1)).toBe(wordWidth('NAUKA', 'label', 1));
  expect(wordWidth('Nauka', 'label', 2)).toBe(wordWidth('Nauka', 'label', 1.4));
});
