import { expect, test } from 'vitest';
import { checkIntroText, lessonMinutes, partsWord, repeatsExplanation, resumeLine, welcomeLead } from './texts';

test('the length of a lesson in minutes', () => {
  const lengths = [lessonMinutes(0, 0), lessonMinutes(6, 0), lessonMinutes(10, 5), lessonMinutes(20, 10)];
  expect(lengths).toEqual([2, 3, 7, 14]);
});

test.each([
  [
    { minutes: 10, screens: 8, questions: 0 },
    'Krótka lekcja na około 10 minut. Przeczytasz ją w swoim tempie, bez pytań na koniec.',
  ],
  [
    { minutes: 11, screens: 8, questions: 3 },
    'Lekcja na około 11 minut. Najpierw poznasz temat, a na koniec sprawdzisz się w kilku pytaniach.',
  ],
  [
    { minutes: 2, screens: 0, questions: 3 },
    'Krótki trening na około 2 minuty. Odpowiesz na 3 pytania i sprawdzisz, co już wiesz.',
  ],
])('the welcome to a lesson of %o', (length, lead) => {
  expect(welcomeLead(length)).toBe(lead);
});

test('texts on the way', () => {
  expect(resumeLine(0, 4)).toBe('Wracasz tam, gdzie skończyłeś. Reszta lekcji czeka.');
  expect(resumeLine(2, 5)).toBe('Wracasz tam, gdzie skończyłeś. Masz już za sobą 2 z 5 części lekcji.');
  expect(checkIntroText(22)).toMatch(/^Na koniec przed Tobą 22 pytania\. Odpowiadasz bez zaglądania/);
  expect([1, 4, 5].map(partsWord)).toEqual(['część lekcji', 'części lekcji', 'części lekcji']);
});

test.each([
  ['Pętla for powtarza instrukcje', 'Instrukcje powtarzane w pętli', true],
  ['Pętla for powtarza instrukcje', 'Zmienna i jest licznikiem, który rośnie o jeden', false],
  ['To do', 'To do', false],
  ['Pętla', null, false],
])('"%s" is repeated by "%s": %s', (explanation, quote, repeats) => {
  expect(repeatsExplanation(explanation, quote)).toBe(repeats);
});
