import { View } from 'react-native';
import { Explanation } from '../../src/content/inline/Explanation';
import { RichText } from '../../src/content/inline/RichText';
import { NoteBlock } from '../../src/content/notes/NoteBlock';
import { markdownBlocks } from '../../src/content/sanitizer/sanitize';
import { composeWholeNote } from '../../src/content/screens/compose';
import { space } from '../../src/ui/theme';
import Part from '../Part';

const LESSON = `# Pętla \`for\` w języku C

Pętla **powtarza instrukcje** tyle razy, ile trzeba. Zamiast pisać to samo *dziesięć razy*, piszemy to raz. Więcej w
[opisie pętli](https://pl.wikipedia.org/wiki/P%C4%99tla_(informatyka) "Wikipedia") albo na <https://pl.wikipedia.org>.
Pytania: [sekretariat](mailto:sekretariat@szkola.pl).

## Z czego się składa

1. **Początek** — \`int i = 0\`, wykonuje się raz.
2. **Warunek** — \`i < 10\`, sprawdzany przed każdym obrotem:
   - prawda: wykonuje się wnętrze pętli,
   - fałsz: program idzie dalej, także wtedy, gdy wnętrze nie wykonało się ani razu.
     - Dlatego pętla może nic nie zrobić.
3. **Krok** — \`i++\`, po każdym obrocie.

\`\`\`c
for (int i = 0; i < 10; i++) {
    printf("Obrót numer %d z dziesięciu, a suma wynosi na razie %d\\n", i + 1, suma); // od 1 do 10
}
\`\`\`

> **Uwaga.** Średnik zaraz po nawiasie kończy pętlę:
>
> \`for (int i = 0; i < 10; i++);\`

### Ile to obrotów?

Suma liczb od $1$ do $n$ to $S_n = \\frac{n(n+1)}{2}$, a jej średnia $\\frac{n+1}{2}$. Dla $n = 10$ mamy $S_{10} = 55$.
Pole koła to $\\pi r^2$, kąt prosty ma $90^{\\circ}$, a kurs kosztuje od 20$ do 30$.

- [x] Przeczytałem notatkę
- [ ] Napisałem własną pętlę, która liczy od dziesięciu do zera i na końcu wypisuje „Start!”
- [ ] Sprawdziłem ją

---

Mnożenie \`a * b\`, tablica tab[i][j], linia 1<br>linia 2.`;

const TABLES = `| Pętla | Kiedy ją wybrać | Ile razy co najmniej | Przykład |
|:--|:--|--:|:-:|
| \`for\` | Znasz liczbę obrotów | 0 | \`for (int i = 0; i < n; i++)\` |
| \`while\` | Powtarzasz, dopóki warunek jest spełniony, a liczby obrotów nie znasz | 0 | \`while (x > 0)\` |
| \`do … while\` | Wnętrze ma się wykonać choć raz | 1 | \`do { … } while (x > 0)\` |

| a | b |
|---|--:|
| **1** | $x^2$ |`;

const WIDE_NUMBERS = `98. Lista, która zaczyna się daleko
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

const Note = ({ text }: { text: string }) => (
  <View style={{ gap: space.md }}>
    {markdownBlocks(text).map((block, place) => (
      <NoteBlock key={place} block={block} />
    ))}
  </View>
);

const EXPLANATION = `## Dlaczego 55?
Wzór daje $\\frac{10 \\cdot 11}{2}$, czyli **55**.
1) Dodaj pierwszą i ostatnią liczbę: \`1 + 10\`.
12) Pomnóż przez połowę liczby składników, bo tyle jest par o tej samej sumie.
- Gotowe: m**o**rze, int v = a*b*c;`;

export default function Notes() {
  return (
    <>
      <Part name="A lesson" stack>
        <Note text={LESSON} />
      </Part>
      <Part name="Tables" stack>
        <Note text={TABLES} />
      </Part>
      <Part name="High numbers" stack>
        <Note text={WIDE_NUMBERS} />
      </Part>
      <Part name="From the screens of a lesson" stack>
        <Note text={WHOLE} />
      </Part>
      <Part name="Broken" stack>
        <Note text={BROKEN} />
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
