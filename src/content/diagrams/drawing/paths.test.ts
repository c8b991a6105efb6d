import { expect, test } from 'vitest';
import { arrowPath, lineYs } from './paths';
import { revealAt, revealTotal } from './reveal';

test.each([
  ['134,40 194,40', 'M134 40L186 40', 'M194 40L183 45.5L183 34.5z', 52],
  ['74,66 74,144 194,144', 'M74 66L74 144L186 144', 'M194 144L183 149.5L183 138.5z', 190],
  ['0,0 0,5', 'M0 0L0 0', 'M0 5L-5.5 -6L5.5 -6z', 0],
])('an arrow along %s', (route, line, head, length) => {
  const points = route.split(' ').map((point) => {
    const [x = 0, y = 0] = point.split(',').map(Number);
    return { x, y };
  });
  expect(arrowPath({ points }, 11)).toEqual({ line, head, length });
});

test('lines spread evenly around their middle', () => {
  expect(lineYs(1, 40, 19)).toEqual([40]);
  expect(lineYs(2, 40, 20)).toEqual([30, 50]);
});

test.each([
  [5, 4, 1940],
  [12, 0, 1620],
  [12, 20, 2840],
  [0, 0, 0],
])('%i nodes and %i arrows stand after %i ms', (nodes, edges, total) => {
  expect(revealTotal(nodes, edges)).toBe(total);
});

test('a part moves from its delay on', () => {
  expect([100, 390, 700].map((clock) => revealAt(clock, 140, 500))).toEqual([0, 0.5, 1]);
});
