import { expect, test } from 'vitest';
import { keepInView, pan, wholeScale, windowOf, zoom } from './lens';

const drawing = { width: 800, height: 100 };
const frame = { width: 320, height: 600 };

test.each([
  ['its start', -500, -16],
  ['its end', 5000, 800 + 16 - 320],
  ['anywhere between', 400, 240],
])('a wide drawing can be moved to %s, and a low one stands in the middle', (_, x, left) => {
  const { height, ...window } = windowOf(keepInView({ x, y: 900, scale: 1 }, drawing, frame), frame);
  expect(window).toEqual({ x: left, y: 50 - height / 2, width: 320 });
});

test('a finger takes the drawing along', () => {
  expect(pan({ x: 100, y: 0, scale: 2 }, { x: -40, y: 10 })).toEqual({ x: 120, y: -5, scale: 2 });
});

test('what lies between the fingers stays there, within the limits', () => {
  const limits = { smallest: 1, largest: 3 };
  const near = zoom({ x: 100, y: 0, scale: 1 }, 2, { x: 60, y: -20 }, limits);
  expect(near).toEqual({ x: 130, y: -10, scale: 2 });
  expect(zoom(near, 9, { x: 0, y: 0 }, limits)).toEqual({ x: 130, y: -10, scale: 3 });
  expect(zoom(near, 0.1, { x: 60, y: -20 }, limits)).toEqual({ x: 100, y: 0, scale: 1 });
});

test('a drawing fits its frame as a whole', () => {
  const scale = wholeScale(drawing, frame);
  const window = windowOf(keepInView({ x: 0, y: 0, scale }, drawing, frame), frame);
  expect(window.x).toBeLessThan(0);
  expect(window.x + window.width).toBeGreaterThan(drawing.width);
});
