import { Explanation } from '#/content/inline/Explanation';
import { RichText } from '#/content/inline/RichText';
import { Note } from '#/content/notes/Note';
import { markdownBlocks } from '#/content/sanitizer/sanitize';
import { composeWholeNote } from '#/content/screens/whole-note';
import { LESSON } from '../lesson';
import Part from '../Part';

const TABLES = `| Pętla | Kiedy ją wybrać | Ile razy co najmniej | Przykład |
|:--|:--|--:|:-:|
| \`for\` | Znasz liczbę obrotów | 0 | \`for (int i = 0; i < n; i++)\` |
| \`while\` | Powtarzasz, dopóki warunek jest spełniony, a liczby obrotów nie znasz | 0 | \`while (x > 0)\` |
| \`do … while\` | Wnętrze ma się wykonać choć raz | 1 | \`do { … } while (x > 0)\` |

| a | b |
|---|--:|
| **1** | $x^2$ |`;

const WIDE_NUMBERS = `48. Lista, której numer ma szerokie cyfry

Inna:

98. Lista, która zaczyna się daleko
99. i ma trzy
100. pozycje o różnej szerokości numeru`;

const BROKEN = `Typ List<Object> i <script>alert(1)</script>znacznik, który nic nie robi. <img src=x onerror=alert(1)>

[Link donikąd](javascript:alert(1)) ![obrazek](https://example.com/a.png) **gwiazdki bez pary, \`kod bez końca

${'>'.repeat(5000)} koniec

${'- '.repeat(20)}głęboko

| tylko nagłówek |
|---|

\`\`\`
kod, którego nikt nie zamknął`;

const WHOLE = composeWholeNote([
  {
    title: 'Znacznik <title> i *jego* treść',
    body: {
      screens: [
        { id: 'a', type: 'CODE', code: '<title>Strona</title>', language: 'html', caption: 'Nagłówek <head>' },
        {
          id: 'b',
          type: 'TRACE',
          steps: [{ note: 'Start', state: [{ name: 'i', value: '0' }] }, {}, { note: 'Koniec' }],
        },
      ],
    },
  },
]);

const EXPLANATION = `## Dlaczego 55?
Wzór daje $\\frac{10 \\cdot 11}{2}$, czyli **55**.
1) Dodaj pierwszą i ostatnią liczbę: \`1 + 10\`.
12) Pomnóż przez połowę liczby składników, bo tyle jest par o tej samej sumie.
- Gotowe: m**o**rze, int v = a*b*c;`;

export default function Notes() {
  return (
    <>
      <Part name="A lesson" stack>
        <Note blocks={markdownBlocks(LESSON)} />
      </Part>
      <Part name="Tables" stack>
        <Note blocks={markdownBlocks(TABLES)} />
      </Part>
      <Part name="High numbers" stack>
        <Note blocks={markdownBlocks(WIDE_NUMBERS)} />
      </Part>
      <Part name="From the screens of a lesson" stack>
        <Note blocks={markdownBlocks(WHOLE)} />
      </Part>
      <Part name="Broken" stack>
        <Note blocks={markdownBlocks(BROKEN)} />
      </Part>
      <Part name="RichText" stack>
        <RichText text="Ile to $\frac{1}{2}$ z **dziesięciu**? Użyj `a / b` i *zaokrąglij*." />
        <RichText mono text="int wynik = a*b*c;" />
        <RichText
          plainCode
          numberOfLines={1}
          text="Jedna linia z `kodem` i tekstem, który się w niej nie zmieści, bo jest za długi"
        />
      </Part>
      <Part name="Explanation" stack>
        <Explanation text={EXPLANATION} />
      </Part>
    </>
  );
}
