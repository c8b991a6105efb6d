/*
 * Sets out the lesson on loops as plain data: two parts, on `for` and on `while`, each with its
 * screens, the question asked after reading, a similar one for a mistake, and the place to return
 * to. `plan.ts` finds it under the key `petle`, and `play.ts` turns it into the questions and
 * steps of a session. Questions are named only by their index in the lesson's own list, so the
 * plan depends on the order of that list.
 */
import type { Plan } from './types.ts';

/**
 * Shown by both the CODE and the TRACE screen, which point into it by line number, counted from 1.
 * Adding or moving a line means adjusting `highlightLines`, the anchor `zakres` and the steps of
 * the trace.
 */
const SYKI = `for i in range(3):
    print("sss", i)
print("Koniec syczenia")`;

/**
 * `asks`, `similar`, `check` and the keys of `hints` are question indexes, not positions in a
 * session. A session opens with questions 0, 4, 3 and 5 at positions 0 to 3, so the hint under 3
 * is for position 2. Each `explains` must be the id of an anchor in its own part, as the app is
 * sent back there after a mistake. Questions 1 and 2 come only after a mistake and have no hint.
 */
export const petle: Plan = {
  fragments: [
    {
      title: 'for, czyli kara w dwóch linijkach',
      screens: [
        {
          id: 'kara',
          type: 'TEXT',
          markdown: `Pan kazał napisać sto razy: **„Nie będę karmić węża na lekcji”**.

Ręcznie to godzina i obolały nadgarstek. W Pythonie to dwie linijki:

\`\`\`python
for i in range(100):
    print("Nie będę karmić węża na lekcji")
\`\`\`

Pętla \`for\` powtarza to, co jest **wcięte** pod nią.`,
        },
        {
          id: 'range',
          type: 'CODE',
          caption: 'Wąż liczy od zera',
          language: 'python',
          code: SYKI,
          highlightLines: [1],
          anchors: [{ id: 'zakres', screenId: 'range', line: 1 }],
          body: '`range(3)` daje kolejno **0, 1, 2**. Trzy obroty, a trójki nie ma wśród nich.',
        },
        {
          id: 'syki',
          type: 'TRACE',
          caption: 'Zasyczmy krok po kroku',
          language: 'python',
          code: SYKI,
          steps: [
            { lines: [1], note: 'Pierwszy obrót. Wąż nabiera powietrza.', state: [{ name: 'i', value: '0' }] },
            { lines: [2], note: 'Wypisuje „sss 0”.', state: [{ name: 'i', value: '0' }] },
            { lines: [1, 2], note: 'Drugi obrót, drugi syk.', state: [{ name: 'i', value: '1' }] },
            { lines: [1, 2], note: 'Trzeci i ostatni.', state: [{ name: 'i', value: '2' }] },
            { lines: [3], note: 'Ta linijka nie jest wcięta, więc działa raz, już po pętli.' },
          ],
        },
      ],
      asks: 0,
      similar: 1,
      explains: 'zakres',
      quote: '`range(3)` daje kolejno 0, 1, 2. Trzy obroty, a trójki nie ma wśród nich.',
    },
    {
      title: 'while, czyli dopóki starczy paliwa',
      screens: [
        {
          id: 'rakieta',
          type: 'DIAGRAM',
          caption: 'Lot rakiety',
          nodes: [
            { id: 'pytanie', row: 0, col: 0, label: 'Jest paliwo?' },
            { id: 'lot', row: 1, col: 0, label: 'Leć dalej', tone: 'good' },
            { id: 'koniec', row: 0, col: 1, label: 'Ląduj' },
          ],
          edges: [
            { from: 'pytanie', to: 'lot', label: 'tak' },
            { from: 'lot', to: 'pytanie', label: 'sprawdź znowu' },
            { from: 'pytanie', to: 'koniec', label: 'nie' },
          ],
          anchors: [{ id: 'warunek', screenId: 'rakieta', nodeId: 'pytanie' }],
          body: '`while` pyta **przed każdym** obrotem. Gdy odpowiedź brzmi „nie”, program idzie dalej.',
        },
        {
          id: 'wieczna',
          type: 'TEXT',
          markdown: `## Pętla, która nie umie przestać

\`\`\`python
while True:
    print("Daleko jeszcze?")
\`\`\`

Prawda zawsze jest prawdą, więc to pytanie padnie **nieskończoną** liczbę razy. Znasz to z podróży samochodem.

Wyjście awaryjne nazywa się \`break\`.`,
        },
        {
          id: 'uroboros',
          type: 'MEDIA',
          assetId: 'uroboros',
          kind: 'IMAGE',
          alt: 'Wąż, który zjada własny ogon',
          caption: 'Najstarsza na świecie pętla bez warunku końca',
        },
      ],
      asks: 4,
      similar: 2,
      explains: 'warunek',
      quote: '`while` pyta przed każdym obrotem.',
    },
  ],
  check: [3, 5],
  hints: {
    0: 'Policz na palcach, zaczynając od zera.',
    3: 'Gdy z góry wiesz, ile razy, wystarczy krótsze słowo.',
    4: 'Czy prawda może przestać być prawdą?',
    5: 'Po angielsku: przerwa. Także ta na kanapkę.',
  },
};
