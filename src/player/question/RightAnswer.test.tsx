import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ThemeProvider } from '#/ui/theme';
import { RightAnswer } from './RightAnswer';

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
