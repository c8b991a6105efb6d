import { expect, test } from 'vitest';
import { diagramCandidates, pickFit, pickLargeFit } from './fit';

const candidates = diagramCandidates({
  nodes: [
    { id: 'a', label: 'Start', row: 0, col: 0 },
    { id: 'b', label: 'Koniec', row: 0, col: 1 },
  ],
  edges: [{ from: 'a', to: 'b' }],
});

test('eight drawings of one diagram', () => {
  expect(candidates.map(({ layout }) => layout.width)).toEqual([328, 252, 200, 148, 116, 92, 125, 61]);
});

test.each<[width: number | undefined, candidate: number, scale: number, scrolls: boolean]>([
  [undefined, 1, 1, false],
  [400, 1, 1.2, false],
  [300, 2, 300 / 252, false],
  [100, 6, 100 / 92, false],
  [60, 8, 60 / 61, false],
  [50, 8, 11 / 13, true],
])('a width of %s takes drawing %i', (width, candidate, scale, scrolls) => {
  expect(pickFit(candidates, width)).toEqual({ ...candidates[candidate - 1], scale, scrolls });
});

test('larger letters take a denser drawing', () => {
  expect(pickLargeFit(candidates, 400, 2)).toEqual({ ...candidates[2], scale: 2, scrolls: false });
  expect(pickLargeFit(candidates, 100, 2)).toEqual({ ...candidates[7], scale: 22 / 13, scrolls: true });
});
