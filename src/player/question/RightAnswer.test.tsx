import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { CorrectAnswer } from '#/learning/sessions/types';
import { ThemeProvider } from '#/ui/theme';
import { RightAnswer } from './RightAnswer';
import { heardAnswer, type Asked } from './texts';

const showOrder = (items: string[], code?: string) =>
  render(<RightAnswer item={{ type: 'ORDER', code, view: {} }} correct={{ items }} color="red" />, {
    wrapper: ThemeProvider,
  });

test.each([
  ['formulas', ['$2^2$', '$\\frac{9}{2}$'], ['2²', '9/2']],
  ['words', ['Kijanka', '**Żaba**'], ['Kijanka', 'Żaba']],
])('%s in their order read as they do in the question', (_, items, lines) => {
  showOrder(items);
  for (const line of lines) expect(screen.getByText(line)).toBeTruthy();
  expect(screen.queryByRole('group', { name: 'Kod' })).toBeNull();
});

test.each([
  ['with brackets', ['for i in x:', '  print(i)'], undefined],
  ['of a question on code', ['a = 1', 'b = a'], 'b = ?'],
])('lines %s are code', (_, items, code) => {
  showOrder(items, code);
  expect(screen.getByRole('group', { name: 'Kod' }).textContent).toBe(items.join('\n'));
});

test.each<[string, Asked, CorrectAnswer, string]>([
  ['stars in gaps', { type: 'GAPS', view: {} }, { values: ['*', '*'] }, '* · *'],
  ['dollars in gaps', { type: 'GAPS', view: {} }, { values: ['$imie', '$wiek'] }, '$imie · $wiek'],
  ['a program', { type: 'GAPS', view: { code: true } }, { values: ['`$a$`', '*b*'] }, '`$a$` · *b*'],
  ['what it prints', { type: 'TEXT', code: 'x', view: {} }, { accepted: ['*a*'] }, '*a*'],
  ['formulas and bold', { type: 'GAPS', view: {} }, { values: ['$2^2$', '**a**'] }, '2² · a'],
  ['accepted texts', { type: 'TEXT', view: {} }, { accepted: ['5 $', '6 $'] }, '5 $ albo 6 $'],
])('%s keep their signs where several answers are joined, also for the ear', (_, item, correct, words) => {
  const { container } = render(<RightAnswer item={item} correct={correct} color="red" />, { wrapper: ThemeProvider });
  expect(container.textContent?.replaceAll('\u00a0', ' ')).toBe(`Poprawna odpowiedź${words}`);
  expect(heardAnswer(item, { result: 'WRONG', correct })).toBe(`Poprawna odpowiedź: ${words}`);
  expect(heardAnswer(item, { result: 'CORRECT', correct })).toBe('');
});
