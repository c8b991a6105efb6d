/*
 * Sets out the lesson on square roots as plain data, in two parts: roots that come out even, and
 * roots caught between two known ones. It is found under the key `pierwiastki` and played like any
 * other plan, with questions named by their index in the lesson's list. Unlike `petle`, it also
 * gives reasons for the options of one question.
 */
import type { Plan } from './types.ts';

/**
 * A session opens with questions 1, 2, 0 and 3, as the parts' own come before those of `check`.
 * `reasons` under 0 are matched to that question's options by order alone, so reordering the
 * options means reordering these. Backslashes are doubled because the strings would otherwise
 * swallow them: `\\sqrt` reaches the reader as `\sqrt`.
 */
export const pierwiastki: Plan = {
  fragments: [
    {
      title: 'Płotek wokół trawnika',
      screens: [
        {
          id: 'trawnik',
          type: 'TEXT',
          markdown: `Trawnik jest kwadratem o polu **49 m²**. Pies sąsiada już go zauważył, więc potrzebny jest płotek. Ile metrów?

Najpierw bok. To liczba, która pomnożona przez samą siebie daje 49:

$\\sqrt{49} = 7$

Boki są cztery, zatem płotka trzeba $4 \\cdot 7 = 28$ metrów.`,
          anchors: [{ id: 'bok', screenId: 'trawnik' }],
        },
        {
          id: 'tam-i-z-powrotem',
          type: 'DIAGRAM',
          caption: 'Tam i z powrotem',
          nodes: [
            { id: 'bok', row: 0, col: 0, label: 'bok: 7 m' },
            { id: 'pole', row: 1, col: 0, label: 'pole: 49 m²', tone: 'good' },
          ],
          edges: [
            { from: 'bok', to: 'pole', label: 'do kwadratu' },
            { from: 'pole', to: 'bok', label: 'pierwiastek' },
          ],
          body: 'Pierwiastek **cofa** to, co zrobił kwadrat. Jak Ctrl+Z, tylko starszy o cztery tysiące lat.',
        },
      ],
      asks: 1,
      similar: 4,
      explains: 'bok',
      quote: 'Boki są cztery, zatem płotka trzeba $4 \\cdot 7 = 28$ metrów.',
    },
    {
      title: 'A gdy nie wychodzi równo?',
      screens: [
        {
          id: 'miedzy',
          type: 'TEXT',
          markdown: `Sąsiad ma trawnik o polu **50 m²** i od rana szuka na kalkulatorze liczby, która da równo 50.

Nie znajdzie. Ale może ją złapać między dwie znajome:

| pole | bok |
|---|---|
| 49 | 7 |
| **50** | **trochę ponad 7** |
| 64 | 8 |`,
          anchors: [{ id: 'tabela', screenId: 'miedzy' }],
        },
        {
          id: 'czynnik',
          type: 'TEXT',
          markdown: `## Co da się wyjąć

W pięćdziesiątce siedzi kwadrat: $50 = 25 \\cdot 2$. Piątka może wyjść przed daszek, dwójka zostaje w środku:

$\\sqrt{50} = \\sqrt{25 \\cdot 2} = 5\\sqrt{2}$

> Uwaga na pułapkę: $\\sqrt{9 + 16}$ to **5**, a nie 7. Najpierw dodaj, potem pierwiastkuj.`,
        },
      ],
      asks: 2,
      similar: 5,
      explains: 'tabela',
      quote: 'Nie znajdzie. Ale może ją złapać między dwie znajome.',
    },
  ],
  check: [0, 3],
  hints: {
    0: 'Najpierw zrób porządek pod daszkiem.',
    1: 'Zacznij od jednego boku. Ile ich jest?',
    2: 'Ile to 7 · 7, a ile 8 · 8?',
  },
  reasons: {
    0: [
      '**7** to $\\sqrt{9} + \\sqrt{16}$, czyli dwa daszki zamiast jednego.',
      '**5**, bo pod daszkiem jest 25.',
      '**12,5** to połowa z 25. Pierwiastek nie kroi na pół.',
    ],
  },
};
