/*
 * Describes the maths course as plain data: sections in teaching order, each with its lessons, and
 * with each lesson the note to read and the materials that go with it. Nothing is computed here. A
 * lesson's `key` is what ties it to the rest, since questions are filed under the same word in
 * questions/matematyka.ts and practice records are stored by it. Renaming a key therefore means
 * renaming it there and in the seeds of progress.ts too. Tests, the exam and the archived lesson
 * carry little more than a key and a title, and have no note.
 */
import type { Programme } from './programme.ts';

/**
 * Notes are Markdown in template literals, with formulas between dollar signs. Backslashes are
 * doubled because a single one would be read as an escape: \f would become a form feed. A dollar
 * sign right before an opening brace would start an interpolation. The text begins at the left
 * margin because indentation is kept in the string. Several questions reuse the numbers of the
 * notes, so change both together: shoes going from 200 to 100 to 50 zł, a fence of 4 · 7 = 28 m
 * round 49 m², a box of 30 · 20 · 10 = 6000 cm³, which is 6 litres.
 */
export const matematyka: Programme = [
  {
    title: 'Ułamki bez paniki',
    lessons: [
      {
        key: 'ulamki',
        title: 'Ułamki na pizzy',
        description: 'Skracanie, rozszerzanie i sprawiedliwy podział ostatniego kawałka.',
        topics: ['Skracanie i rozszerzanie', 'Wspólny mianownik', 'Dodawanie ułamków'],
        questions: 14,
        note: `## Ostatni kawałek

Pizza ma 8 kawałków. Zjadasz 2, brat 3. Ile zostało?

$\\frac{8}{8} - \\frac{2}{8} - \\frac{3}{8} = \\frac{3}{8}$

**Mianownik** mówi, na ile części kroisz. **Licznik** – ile bierzesz.

### Gdy pizze pokrojono inaczej

Nie dodasz ćwiartki do ósemki, póki nie pokroisz ich tak samo:

1. Znajdź wspólny mianownik: dla 4 i 8 to 8.
2. Rozszerz: $\\frac{1}{4} = \\frac{2}{8}$.
3. Dodaj liczniki. Mianownika nie ruszaj!

> Dwie ósemki to nie szesnastka. Od dodawania kawałki się nie kurczą.`,
        materials: [
          { title: 'Karta pracy: pizza do pokrojenia', kind: 'FILE', file: 'pizza-karta-pracy.pdf' },
          { title: 'Klucz do karty pracy', kind: 'FILE', file: 'pizza-klucz.pdf', forTeachers: true },
        ],
      },
      {
        key: 'procenty',
        title: 'Procenty na wyprzedaży',
        description: 'Dlaczego 50% i jeszcze 50% taniej to nie za darmo.',
        topics: ['Procent liczby', 'Podwyżki i obniżki', 'Procent z procentu'],
        questions: 16,
        note: `## Buty za pół ceny… i jeszcze pół

Buty kosztują **200 zł**. Najpierw −50%, przy kasie kolejne −50%. Ile płacisz?

| krok | cena | obniżka |
|---|---|---|
| na półce | 200 zł | 100 zł |
| przy kasie | 100 zł | 50 zł |
| na paragonie | **50 zł** | |

Druga obniżka liczy się **od nowej ceny**, nie od starej.

### Szybki sposób

- 10% – przesuń przecinek o jedno miejsce w lewo.
- 5% – połowa z 10%.
- 15% – jedno i drugie razem.

> Podwyżka o 20%, a potem obniżka o 20% **nie** wraca do początku. Sprawdź na 100 zł.`,
        materials: [{ title: 'Gazetka z wyprzedaży do zadań 3–6', kind: 'FILE', file: 'gazetka.pdf' }],
      },
      { key: 'ulamki-sprawdzian', title: 'Sprawdzian: ułamki i procenty', type: 'TEST' },
    ],
  },
  {
    title: 'Potęgi i ich korzenie',
    lessons: [
      {
        key: 'potegi',
        title: 'Potęgi: plotka obiega szkołę',
        description: 'Jedna osoba mówi trzem, każda z nich trzem następnym…',
        topics: ['Co liczy wykładnik', 'Mnożenie i dzielenie potęg', 'Potęga potęgi'],
        questions: 18,
        note: `## Jak szybko biegnie plotka

Na pierwszej przerwie wie 1 osoba. Każda mówi **trzem** nowym.

- po 1. przerwie: $3^1 = 3$
- po 2. przerwie: $3^2 = 9$
- po 5. przerwie: $3^5 = 243$ – czyli cała szkoła

### Zasady bez kucia

1. $a^m \\cdot a^n = a^{m+n}$ – tyle samo liczb, tylko w jednym rządku.
2. $a^m : a^n = a^{m-n}$ – skracasz to, co się powtarza.
3. $a^0 = 1$ – bo $a^3 : a^3$ to liczba podzielona przez samą siebie.

> $2^3$ to **8**, nie 6. Wykładnik mnoży liczbę przez siebie, a nie przez wykładnik.`,
      },
      {
        key: 'pierwiastki',
        title: 'Pierwiastki, czyli droga powrotna',
        description: 'Znasz pole kwadratowego trawnika. Ile metrów płotka kupić?',
        topics: ['Pierwiastek kwadratowy', 'Szacowanie', 'Wyłączanie przed znak'],
        questions: 15,
        note: `## Płotek dla trawnika

Trawnik jest kwadratem o polu **49 m²**. Bok to liczba, która pomnożona przez siebie daje 49:

$\\sqrt{49} = 7$

Płotek ma więc $4 \\cdot 7 = 28$ metrów.

### A gdy nie wychodzi równo?

$\\sqrt{50}$ leży między $\\sqrt{49} = 7$ a $\\sqrt{64} = 8$, i to bardzo blisko siódemki.

$\\sqrt{50} = \\sqrt{25 \\cdot 2} = 5\\sqrt{2}$

> $\\sqrt{9 + 16}$ to **5**, a nie 7. Najpierw dodaj, potem pierwiastkuj.`,
        materials: [
          { title: 'Skąd się wziął ten daszek?', kind: 'LINK', url: 'https://pl.wikipedia.org/wiki/Pierwiastkowanie' },
        ],
      },
      { key: 'potegi-sprawdzian', title: 'Sprawdzian: potęgi i pierwiastki', type: 'TEST' },
    ],
  },
  {
    title: 'Geometria z cyrklem w ręku',
    lessons: [
      {
        key: 'konstrukcje',
        title: 'Cyrkiel kontra kartka',
        description: 'Symetralna, dwusieczna i sprawiedliwy podział ogródka.',
        topics: ['Symetralna odcinka', 'Dwusieczna kąta', 'Trójkąt z trzech odcinków'],
        questions: 10,
        note: `## Granica bez kłótni

Dwa domy, jeden ogród. Gdzie postawić płot, żeby każdy punkt granicy był tak samo daleko od obu drzwi?

1. Wbij cyrkiel w jedne drzwi i zakreśl łuk – szerzej niż do połowy.
2. Nie zmieniaj rozwarcia! Zakreśl taki sam łuk od drugich drzwi.
3. Połącz punkty przecięcia. To **symetralna**.

### Na zajęcia weź

- cyrkiel, który nie zjeżdża,
- linijkę,
- ołówek twardszy niż charakter nauczyciela.`,
      },
      {
        key: 'pitagoras',
        title: 'Pitagoras i skrót przez trawnik',
        description: 'O ile krócej jest na ukos i dlaczego wszyscy tamtędy chodzą.',
        topics: ['Twierdzenie Pitagorasa', 'Przekątna prostokąta', 'Trójkąt 3, 4, 5'],
        questions: 20,
        note: `## Ile kroków oszczędzasz

Trawnik ma 30 na 40 metrów. Chodnikiem: 70 m. Na ukos:

$\\sqrt{30^2 + 40^2} = \\sqrt{2500} = 50$ m

Dwadzieścia metrów mniej. Trawa tego nie lubi, matematyka – owszem.`,
      },
      {
        key: 'bryly',
        title: 'Ile zmieści pudełko po butach?',
        description: 'Objętość i pole powierzchni graniastosłupów, sprawdzone na prawdziwych pudełkach.',
        topics: ['Objętość', 'Pole powierzchni', 'Siatki brył'],
        questions: 17,
        note: `## Pudełko, taśma i miarka

**Objętość** mówi, ile się zmieści. **Pole powierzchni** – ile papieru na prezent kupić.

Pudełko 30 × 20 × 10 cm:

- objętość: 6000 cm³, czyli 6 litrów,
- papier: 2 · (600 + 300 + 200) = 2200 cm².`,
      },
      { key: 'stare-zadania', title: 'Zadania z zeszłego roku', archived: true },
      { key: 'probny-egzamin', title: 'Próbny egzamin ósmoklasisty', type: 'EXAM' },
    ],
  },
];
