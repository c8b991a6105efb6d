import { expect, test } from 'vitest';
import { feedbackHint, feedbackTitle } from './texts';

test.each([
  ['CORRECT', 7, false, 'Dokładnie tak!'],
  ['CORRECT', -7, false, 'Dokładnie tak!'],
  ['CORRECT', 6, false, 'Świetnie!'],
  ['CORRECT', 4, true, 'Poprawione!'],
  ['KNOWN', 2, false, 'Znasz to!'],
  ['WRONG', 0, true, 'Nie tym razem.'],
  ['RECORDED', 3, false, 'Zapisano'],
] as const)('%s at %i, asked again: %s, is "%s"', (verdict, position, corrected, title) => {
  expect(feedbackTitle(verdict, position, corrected)).toBe(title);
});

test('a wrong response says so if its question comes again', () => {
  expect(feedbackHint('WRONG', true)).toBe('To pytanie wróci na końcu sesji.');
  expect(feedbackHint('WRONG', false)).toBeNull();
  expect(feedbackHint('CORRECT', true)).toBeNull();
});
