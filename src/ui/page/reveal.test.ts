import { expect, test } from 'vitest';
import { wayTo } from './reveal';

const room = { top: 100, bottom: 700 };

test.each([
  ['in sight', { top: 200, bottom: 300 }, 0],
  ['below the fold', { top: 650, bottom: 750 }, 62],
  ['above the page', { top: 40, bottom: 90 }, -72],
  ['higher than the room: its beginning', { top: 300, bottom: 1200 }, 188],
])('what is %s', (_, view, way) => {
  expect(wayTo(view, room)).toBe(way);
});
