import { describe, expect, test } from 'vitest';
import { DIAGRAM_GEOMETRY } from './geometry';
import { layoutDiagram } from './layout';
import { boxesOverlap } from './shapes';

type Edge = [from: string, to: string, label?: string];

/** Nodes as "name column row". */
const layOut = (nodes: string[], edges: Edge[] = []) =>
  layoutDiagram(
    {
      nodes: nodes.map((node) => {
        const [id = '', col, row] = node.split(' ');
        return { id, label: id, col: Number(col), row: Number(row) };
      }),
      edges: edges.map(([from, to, label]) => ({ from, to, label })),
    },
    DIAGRAM_GEOMETRY,
  );

const pairs = (points: readonly { x: number; y: number }[]) => points.map(({ x, y }) => [x, y]);

describe('the whole drawing', () => {
  test('two nodes and an arrow', () => {
    expect(layOut(['Start 0 0', 'Koniec 1 0'], [['Start', 'Koniec']])).toEqual({
      width: 328,
      height: 80,
      nodes: [
        { id: 'Start', label: 'Start', lines: ['Start'], x: 14, y: 14, width: 120, height: 52 },
        { id: 'Koniec', label: 'Koniec', lines: ['Koniec'], x: 194, y: 14, width: 120, height: 52 },
      ],
      edges: [
        {
          from: 'Start',
          to: 'Koniec',
          points: [
            { x: 134, y: 40 },
            { x: 194, y: 40 },
          ],
          labelAt: { x: 164, y: 40 },
        },
      ],
    });
  });

  test('opposite arrows run side by side, each with its label on its own side', () => {
    const { width, height, edges } = layOut(['A 0 0', 'B 1 0'], [['A', 'B', 'tak'], ['B', 'A', 'nie']]); // prettier-ignore
    expect([width, height]).toEqual([336, 96]);
    expect(edges.map(({ points }) => points[0]?.y)).toEqual([53, 43]);
    expect(edges.map(({ labelBox }) => labelBox)).toEqual([
      { x: 149, y: 57, width: 38, height: 25 },
      { x: 149.5, y: 14, width: 37, height: 25 },
    ]);
  });

  test('nothing to draw', () => {
    expect(layoutDiagram({ edges: [{ from: 'a', to: 'b' }] }, DIAGRAM_GEOMETRY)).toEqual({
      width: 28,
      height: 28,
      nodes: [],
      edges: [],
    });
  });
});

test.each<[string, string[], Edge, number[][], [number, number]]>([
  [
    'round a node in its way',
    ['A 0 0', 'B 1 0', 'C 2 0'],
    ['A', 'C'],
    [
      [74, 44.75],
      [74, 19.75],
      [434, 19.75],
      [434, 44.75],
    ],
    [508, 111],
  ],
  [
    'round a corner',
    ['A 0 0', 'B 1 1'],
    ['A', 'B', 'dalej'],
    [
      [74, 66],
      [74, 144],
      [194, 144],
    ],
    [328, 184],
  ],
  [
    'over empty rows',
    ['A 0 0', 'B 0 5'],
    ['A', 'B'],
    [
      [74, 66],
      [74, 116],
    ],
    [148, 182],
  ],
])('an arrow leads %s', (_, nodes, edge, points, size) => {
  const { width, height, edges } = layOut(nodes, [edge]);
  expect(pairs(edges[0]?.points ?? [])).toEqual(points);
  expect([width, height]).toEqual(size);
});

test('what an author got wrong is left out', () => {
  const edges: Edge[] = [
    ['A', 'nowhere'],
    ['A', 'A'],
    ['A', 'B'],
    ['A', 'B', ' '],
    ['A', 'B', 'x'],
    ['A', 'B', 'x'],
    ['A', 'B', 'y'],
  ];
  const layout = layOut(['A 0 0', 'B 1 0', 'A 5 5'], edges);
  expect(layout.nodes.map(({ id }) => id)).toEqual(['A', 'B']);
  expect(layout.edges.map(({ label }) => label)).toEqual([undefined, 'x', 'y']);
  const [, x, y] = layout.edges;
  expect(x?.labelBox && y?.labelBox && boxesOverlap(x.labelBox, y.labelBox)).toBe(false);
});
