import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { SessionItem } from '#/learning/sessions/types';
import { ThemeProvider } from '#/ui/theme';
import { OrderAnswer } from './OrderAnswer';

test.each([
  ['of a program', { code: true }, '$a*$b*$c', '$a*$b*$c'],
  ['with a formula', {}, 'pole: $a^2$, *nie* $2a$', 'pole: a², nie 2a'],
])('a line %s reads as it was meant', (_, view, line, shown) => {
  const item = { type: 'ORDER', view: { ...view, items: [line] } } as unknown as SessionItem;
  const { container } = render(
    <OrderAnswer item={item} response={{}} onChange={() => {}} result={null} frozen={false} />,
    {
      wrapper: ThemeProvider,
    },
  );
  const button = container.querySelector('button');
  expect(button?.textContent.replaceAll('\u00a0', ' ')).toBe(shown);
  expect(button?.getAttribute('aria-label')).toBe(shown);
});
