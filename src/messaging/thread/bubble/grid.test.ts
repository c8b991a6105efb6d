import { expect, test } from 'vitest';
import { imageGrid } from './grid';

test.each([
  [4000, 3000, 240, 180],
  [3000, 4000, 210, 280],
  [1000, 5000, 210, 280],
  [4000, 1000, 240, 120],
  [200, 150, 200, 150],
  [100, 100, 120, 120],
  [null, null, 240, 180],
])('one picture of %s × %s is shown %i × %i', (width, height, shownWidth, shownHeight) =>
  expect(imageGrid([{ width, height }])).toMatchObject({ width: shownWidth, height: shownHeight }),
);

const places = (count: number) => {
  const { width, height, tiles } = imageGrid(Array.from({ length: count }, () => ({})));
  return [[width, height], ...tiles.map((tile) => [tile.x, tile.y, tile.width, tile.height, tile.more])];
};

test('several pictures share the box', () => {
  const one = [0, 0, 118, 118, undefined];
  const two = [122, 0, 118, 118, undefined];
  expect(places(0)).toEqual([[0, 0]]);
  expect(places(2)).toEqual([[240, 94], one.with(3, 94), two.with(3, 94)]);
  expect(places(3)).toEqual([[240, 240], one, two, [0, 122, 240, 118, undefined]]);
  expect(places(6)).toEqual([[240, 240], one, two, [0, 122, 118, 118, undefined], [122, 122, 118, 118, 2]]);
});
