import { expect, test } from 'vitest';
import { sentences } from './sentences';

test.each<[Parameters<typeof sentences>, string]>([
  [['Adam Bąk', '7 godz.', 'Po terminie'], 'Adam Bąk. 7 godz. Po terminie'],
  [['Gotowe?', '„Jeszcze nie.”', 'Wyciszona'], 'Gotowe? „Jeszcze nie.” Wyciszona'],
  [['Tytuł', '', null, false, undefined], 'Tytuł'],
  [[], ''],
])('%j are read as "%s"', (texts, said) => {
  expect(sentences(...texts)).toBe(said);
});
