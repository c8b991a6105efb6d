import { expect, test } from 'vitest';
import { confettiPieces, flightAt, randomFrom } from './confetti-pieces';

const burst = { width: 400, height: 800, colors: ['a', 'b', 'c'], count: 44, origin: { x: 0.5, y: 0.26 } };

test('every burst is the same', () => {
  const draw = randomFrom(46);
  expect([draw(), draw(), draw()].map((number) => number.toFixed(6))).toEqual(['0.060074', '0.915247', '0.442177']);

  const pieces = confettiPieces(burst);
  const [first] = pieces;
  const rounded = Object.entries(first ?? {}).map(([name, value]) => [
    name,
    typeof value === 'number' ? Math.round(value * 100) / 100 : value,
  ]);
  expect(Object.fromEntries(rounded)).toMatchObject({
    x0: 182.4,
    y0: 216.3,
    vx: -25.44,
    vy: -565.96,
    round: false,
    color: 'a',
    delay: 0.09,
    spin: 3.96,
  });
  expect(pieces.filter(({ round }) => round)).toHaveLength(9);
});

test('a piece waits, flies up, and is gone when the burst ends', () => {
  const piece = { ...confettiPieces(burst)[0]!, vy: -640, y0: 0, delay: 0.12 };
  const at = (t: number) => flightAt(piece, t, 800);
  expect([at(0.1).opacity, at(0.5).opacity, at(1).opacity]).toEqual([0, 1, 0]);
  expect(at(0.12 + 0.88 * 0.875).opacity).toBeCloseTo(0.5);
  expect(at(0.12 + 0.88 * 0.53).y).toBeCloseTo(-0.21 * 800, -1);
  expect(at(1).y).toBeCloseTo(-0.05 * 800);
});
