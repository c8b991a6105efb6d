import { useState } from 'react';
import { View } from 'react-native';
import { HeroStage } from '#/content/illustrations/HeroStage';
import { Illustration } from '#/content/illustrations/Illustration';
import { ResultArt } from '#/content/illustrations/ResultArt';
import { toFragmentBody } from '#/content/screens/read';
import { ScreenHead } from '#/content/screens/ScreenHead';
import { ScreenView } from '#/content/screens/ScreenView';
import type { FragmentScreen } from '#/content/screens/types';
import { Button } from '#/ui';
import { space } from '#/ui/theme';
import Part from '../Part';

const CODE = `#include <stdio.h>

int silnia(int n) {
    if (n <= 1) return 1;      // koniec rekurencji
    return n * silnia(n - 1);
}

int main(void) {
    printf("%d\\n", silnia(3));
}`;

const SCREENS: FragmentScreen[] = [
  {
    id: 'text',
    type: 'TEXT',
    markdown: `## Funkcja, która woła siebie

**Rekurencja** rozwiązuje duże zadanie, sprowadzając je do *takiego samego, ale mniejszego*.

1. Sprawdź, czy zadanie jest już najmniejsze.
2. Jeśli nie, wywołaj siebie dla mniejszego.

> Silnia to $n! = n \\cdot (n-1)!$, a $1! = 1$.`,
  },
  {
    id: 'code',
    type: 'CODE',
    caption: 'Silnia w języku C',
    language: 'c',
    code: CODE,
    highlightLines: [4],
    anchors: [{ id: 'call', screenId: 'code', line: 5 }],
    body: 'Linia **4** zatrzymuje rekurencję. Bez niej program skończyłby się błędem `stack overflow`.',
  },
  {
    id: 'diagram',
    type: 'DIAGRAM',
    nodes: [
      { id: '3', row: 0, col: 0, label: 'silnia(3)' },
      { id: '2', row: 1, col: 0, label: 'silnia(2)' },
      { id: '1', row: 2, col: 0, label: 'silnia(1)', tone: 'good' },
    ],
    edges: [
      { from: '3', to: '2', label: 'woła' },
      { from: '2', to: '1', label: 'woła' },
      { from: '1', to: '2', label: 'zwraca 1' },
      { from: '2', to: '3', label: 'zwraca 2' },
    ],
    body: 'Każde wywołanie czeka, aż **skończy się następne**.',
  },
  {
    id: 'trace',
    type: 'TRACE',
    caption: 'Jak liczy się silnia(3)',
    language: 'c',
    code: CODE,
    steps: [
      { lines: [9], note: 'Program woła silnia(3).' },
      { lines: [3, 4], note: 'Trzy to więcej niż jeden, więc idziemy dalej.', state: [{ name: 'n', value: '3' }] },
      {
        lines: [5],
        note: 'Wynik to 3 razy silnia(2).',
        state: [
          { name: 'n', value: '3' },
          { name: 'silnia(n - 1)', value: 'jeszcze nieznana, bo funkcja dopiero zostanie wywołana' },
        ],
      },
    ],
  },
  { id: 'media', type: 'MEDIA', alt: 'Lalki matrioszki, jedna w drugiej', caption: 'Rekurencja w drewnie' },
];

const BROKEN = toFragmentBody({
  screens: [
    { id: 'a', type: 'TRACE', code: null, steps: 'brak' },
    { id: 'b', type: 'CODE', caption: '<title>', code: 7, highlightLines: [99, 'x'] },
    { id: 'c', type: 'DIAGRAM', caption: 'Schemat', nodes: [{ id: 'x' }], edges: [{ from: 'x', to: 'y' }, null] },
    { type: 'QUIZ_3D' },
    null,
  ],
});

export default function LessonScreens() {
  const [current, setCurrent] = useState(1);
  const intro = { title: 'Rekurencja: funkcja, która woła samą siebie', part: 2, parts: 5 };
  return (
    <>
      <Part name="ScreenHead" stack>
        <ScreenHead current={current} total={5} />
        <ScreenHead current={current + 6} total={20} />
        <Button size="sm" label="Następny ekran" onPress={() => setCurrent((current % 5) + 1)} />
      </Part>
      {SCREENS.map((screen) => (
        <Part key={screen.id} name={screen.type} stack>
          <ScreenView screen={screen} highlightAnchor="call" fragmentTitle="Rekurencja" />
        </Part>
      ))}
      <Part name="The first of a fragment" stack>
        <ScreenView screen={SCREENS[0]!} intro={{ ...intro, title: 'Funkcja, która woła siebie' }} />
        <ScreenView screen={SCREENS[4]!} intro={intro} />
      </Part>
      <Part name="Broken" stack>
        {BROKEN.screens?.map((screen) => (
          <ScreenView key={screen.id} screen={screen} />
        ))}
      </Part>
      <Part name="HeroStage, ResultArt, Illustration">
        <HeroStage name="explain" />
        <HeroStage name="exam" size={88} />
        <ResultArt passed />
        <ResultArt passed={false} />
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: space.lg }}>
          {(['explain', 'exam', 'example', 'compare', 'code'] as const).map((name) => (
            <Illustration key={name} name={name} size={88} />
          ))}
        </View>
      </Part>
    </>
  );
}
