import { expect, test } from 'vitest';
import { badgeLabel, tabLabel } from './nav-badge';

test('a badge counts up to 99', () => {
  expect([-1, 0, 1, 99, 100].map(badgeLabel)).toEqual([undefined, undefined, 1, 99, '99+']);
});

test.each([
  [undefined, 'Prace'],
  [0, 'Prace'],
  ['', 'Prace'],
  [1, 'Prace, 1 nowa'],
  [22, 'Prace, 22 nowe'],
  ['7', 'Prace, 7 nowych'],
  ['99+', 'Prace, 99+ nowych'],
  ['nowe', 'Prace, nowe'],
])('reads a tab with the badge %o as "%s"', (badge, label) => {
  expect(tabLabel('Prace', badge)).toBe(label);
});
