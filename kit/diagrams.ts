// Diagrams as authors draw them, and some that nobody should.

import type { DiagramScreen } from '#/content/screens/types';

type Node = [id: string, row: number, col: number, label: string, tone?: string];
type Edge = [from: string, to: string, label?: string];

const diagram = (caption: string, nodes: Node[], edges: Edge[]): DiagramScreen => ({
  id: caption,
  type: 'DIAGRAM',
  caption,
  nodes: nodes.map(([id, row, col, label, tone]) => ({ id, row, col, label, tone })),
  edges: edges.map(([from, to, label]) => ({ from, to, label })),
  anchors: [{ id: 'anchor', screenId: caption, nodeId: nodes.at(-1)?.[0] }],
});

export const LOOP = diagram(
  'Pętla while',
  [
    ['start', 0, 0, 'Start'],
    ['test', 1, 0, 'Czy i < 10?', 'info'],
    ['body', 1, 1, 'Wykonaj ciało pętli', 'good'],
  ],
  [
    ['start', 'test'],
    ['test', 'body', 'tak'],
    ['body', 'test', 'i++'],
  ],
);

export const ORDER = diagram(
  'Droga zamówienia',
  [
    ['cart', 0, 0, 'Koszyk', 'accent'],
    ['data', 0, 1, 'Dane odbiorcy'],
    ['pay', 0, 2, 'Płatność', 'warn'],
    ['bank', 1, 2, 'Bank potwierdza przelew'],
    ['refused', 1, 3, 'Odmowa', 'bad'],
    ['pack', 2, 1, 'Pakowanie', 'info'],
    ['courier', 2, 2, 'Kurier odbiera paczkę z magazynu'],
    ['done', 3, 2, 'Dostarczone', 'good'],
  ],
  [
    ['cart', 'data', 'dalej'],
    ['data', 'pay', 'adres poprawny'],
    ['pay', 'bank'],
    ['bank', 'pay', 'jeszcze raz'],
    ['bank', 'refused', 'brak środków'],
    ['refused', 'cart', 'wróć do koszyka'],
    ['bank', 'pack', 'opłacone'],
    ['pack', 'courier', 'etykieta gotowa'],
    ['courier', 'done'],
  ],
);

const WORDS = 'Wejście Procesor Pamięć Dysk Sieć Ekran Klawiatura Drukarka Kamera Głośnik'.split(' ');
/**
 * Twenty nodes in a grid, each with an arrow to the next and one to the row below, all of them with something to say.
 */
export const TWENTY = diagram(
  'Dwadzieścia węzłów',
  Array.from({ length: 20 }, (_, index): Node => {
    const [row, col] = [Math.floor(index / 5), index % 5];
    return [`${index}`, row, col, `${WORDS[index % 10]} ${index + 1}`, index % 7 === 3 ? 'info' : undefined];
  }),
  Array.from({ length: 20 }, (_, index): Edge[] => [
    ...(index % 5 < 4 ? [[`${index}`, `${index + 1}`, index % 3 ? 'dane' : 'sygnał sterujący'] as Edge] : []),
    ...(index < 15 && index % 2 ? [[`${index}`, `${index + 5}`, 'zapis'] as Edge] : []),
  ]).flat(),
);

export const MOON = diagram(
  'Fazy Księżyca',
  [
    ['new', 0, 1, 'Nów'],
    ['first', 1, 2, 'I kwadra'],
    ['full', 2, 1, 'Pełnia', 'accent'],
    ['last', 1, 0, 'III kwadra'],
  ],
  [
    ['new', 'first'],
    ['first', 'full'],
    ['full', 'last'],
    ['last', 'new'],
  ],
);

/** Five nodes with seven arrows: labels have to look for their places. */
export const TEAM = diagram(
  'Praca zespołu',
  [
    ['plan', 0, 1, 'Plan'],
    ['code', 1, 2, 'Kod', 'info'],
    ['tests', 2, 2, 'Testy'],
    ['release', 2, 0, 'Wdrożenie', 'good'],
    ['opinions', 1, 0, 'Opinie'],
  ],
  [
    ['plan', 'code', 'zadania'],
    ['code', 'tests', 'gotowa wersja'],
    ['tests', 'code', 'błędy'],
    ['tests', 'release', 'zaliczone'],
    ['release', 'opinions', 'użytkownicy'],
    ['opinions', 'plan', 'pomysły'],
    ['opinions', 'code', 'pilna poprawka'],
  ],
);

export const LONG_WORDS = diagram(
  'Długie słowa',
  [
    ['a', 0, 0, 'Konstantynopolitańczykowianeczka'],
    ['b', 0, 1, 'Dziedziczenie'],
    ['c', 1, 0, 'Programowanie obiektowe: klasy, obiekty, metody i pola w jednym miejscu'],
    ['d', 1, 1, 'i'],
  ],
  [
    ['a', 'b', 'najdłuższa etykieta strzałki, jaką da się jeszcze przeczytać'],
    ['b', 'a', 'i z powrotem'],
    ['a', 'd', 'na skos'],
    ['c', 'b'],
  ],
);

export const BROKEN: DiagramScreen = {
  id: 'broken',
  type: 'DIAGRAM',
  nodes: [
    { id: 'a', row: 0, col: 0, label: 'Jest' },
    { id: 'b', row: 7, col: -2, label: '', tone: 'constructor' },
    { id: 'a', row: 0, col: 1, label: 'Drugi o tym samym id' },
  ],
  edges: [
    { from: 'a', to: 'nie ma' },
    { from: 'a', to: 'a' },
    { from: 'b', to: 'a', label: ' ' },
  ],
};
