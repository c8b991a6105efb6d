import { describe, expect, test } from 'vitest';
import { diagramCandidates } from '../fit';
import { DIAGRAM_GEOMETRY } from './geometry';
import { layoutDiagram } from './layout';
import { laid, looksLikeOne } from './mix-ups';
import { boxesOverlap } from './shapes';

type Edge = [from: string, to: string, label?: string];

/** Nodes as "name column row". */
const diagramOf = (nodes: string[], edges: Edge[]) => ({
  nodes: nodes.map((node) => {
    const [id = '', col, row] = node.split(' ');
    return { id, label: id, col: Number(col), row: Number(row) };
  }),
  edges: edges.map(([from, to, label]) => ({ from, to, label })),
});
const layOut = (nodes: string[], edges: Edge[] = []) => layoutDiagram(diagramOf(nodes, edges), DIAGRAM_GEOMETRY);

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

describe('a cycle', () => {
  test('runs round its middle', () => {
    const phases = ['Nów 1 0', 'Kwadra 2 1', 'Pełnia 1 2', 'Ostatnia 0 1'];
    const { edges } = layOut(phases, [['Nów', 'Kwadra'], ['Kwadra', 'Pełnia'], ['Pełnia', 'Ostatnia'], ['Ostatnia', 'Nów']]); // prettier-ignore
    expect(edges.map(({ points }) => pairs(points)[1])).toEqual([
      [434, 40],
      [434, 244],
      [74, 244],
      [74, 40],
    ]);
  });

  test.each<[string, string[], Edge[]]>([
    [
      'photosynthesis',
      ['Światło 1 0', 'Woda 0 1', 'CO₂ 2 1', 'Liść 1 1', 'Glukoza 1 2', 'Tlen 2 2'],
      [['Światło', 'Liść'], ['Woda', 'Liść'], ['CO₂', 'Liść'], ['Liść', 'Glukoza'], ['Liść', 'Tlen']], // prettier-ignore
    ],
    [
      'nitrogen',
      ['Powietrze 1 0', 'Bakterie 0 1', 'Gleba 0 2', 'Rośliny 1 2', 'Zwierzęta 2 2'],
      [
        ['Powietrze', 'Bakterie'],
        ['Bakterie', 'Gleba', 'wiązanie'],
        ['Gleba', 'Rośliny'],
        ['Rośliny', 'Zwierzęta'],
        ['Zwierzęta', 'Gleba', 'rozkład'],
        ['Gleba', 'Powietrze', 'denitryfikacja'],
      ],
    ],
    [
      'a food web',
      ['Trawa 0 1', 'Zboże 2 1', 'Konik 0 0', 'Mysz 2 0'],
      [['Trawa', 'Konik'], ['Trawa', 'Mysz'], ['Zboże', 'Mysz']], // prettier-ignore
    ],
    [
      'five nodes with seven arrows',
      ['Plan 1 0', 'Kod 2 1', 'Testy 2 2', 'Wdrożenie 0 2', 'Opinie 0 1'],
      [
        ['Plan', 'Kod', 'zadania'],
        ['Kod', 'Testy', 'gotowa wersja'],
        ['Testy', 'Kod', 'błędy'],
        ['Testy', 'Wdrożenie', 'zaliczone'],
        ['Wdrożenie', 'Opinie', 'użytkownicy'],
        ['Opinie', 'Plan', 'pomysły'],
        ['Opinie', 'Kod', 'pilna poprawka'],
      ],
    ],
    [
      'long labels both ways',
      ['Dziedziczenie 0 0', 'Klasa 1 0', 'Programowanie 0 1', 'Obiekt 1 1'],
      [
        ['Dziedziczenie', 'Klasa', 'najdłuższa etykieta strzałki, jaką da się jeszcze przeczytać'],
        ['Klasa', 'Dziedziczenie', 'i z powrotem'],
        ['Dziedziczenie', 'Obiekt', 'na skos'],
      ],
    ],
  ])('keeps its arrows and labels apart at any size: %s', (_, nodes, edges) => {
    for (const { layout } of diagramCandidates(diagramOf(nodes, edges))) {
      const labels = layout.edges.flatMap(({ labelBox }) => labelBox ?? []);
      for (const [place, label] of labels.entries())
        expect([...layout.nodes, ...labels.slice(0, place)].filter((box) => boxesOverlap(box, label))).toEqual([]);
      for (const { from, to, points } of layout.edges) {
        const alike = layout.edges.filter((other) => looksLikeOne(laid(points), laid(other.points)));
        expect(alike.filter((other) => other.from !== from && other.to !== to && other.from !== to)).toEqual([]);
        // On a line that arrows both join and leave, nobody could tell which of them leads where.
        const origins = alike.filter((other) => other.to === to && other.from !== from);
        const targets = alike.filter((other) => other.from === from && other.to !== to);
        expect(origins.length * targets.length).toBe(0);
      }
    }
  });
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
