/*
 * Holds the maths course as plain data: three modules with fourteen lessons, tests and an exam
 * included. lessons.ts turns it into modules with ids and positions at each reset, building new
 * module and lesson objects, so the modules that long-path.ts appends go to the built course and
 * not to this constant. From there a lesson is found by its `key`, and the order of the arrays is
 * the order of the course.
 */
import type { Programme } from './programme.ts';

/**
 * Module ids are made from titles and lesson ids from keys, so changing either changes the id.
 * Keys must be unique across all programmes, since they share one map where a later lesson
 * replaces an earlier one; attempts.ts looks up `ulamki-sprawdzian` and `diagnoza`. The archived
 * `stare-zadania` still takes position 3 in its module but is left out of `lessonsOf`, which gives
 * 13, and without the five tests and exams `taughtLessonsOf` gives 8. Notes are template literals:
 * a LaTeX backslash must be doubled, and lines start at the margin because indentation would
 * become part of the Markdown.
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
        note: `## Ostatni kawałek

Pizza ma 8 kawałków. Zjadasz 2, brat 3. Ile zostało?

$\\frac{8}{8} - \\frac{2}{8} - \\frac{3}{8} = \\frac{3}{8}$

**Mianownik** mówi, na ile części kroisz. **Licznik** – ile bierzesz.

## Gdy pizze pokrojono inaczej

Nie dodasz ćwiartki do ósemki, póki nie pokroisz ich tak samo:

1. Znajdź wspólny mianownik: dla 4 i 8 to 8.
2. Rozszerz: $\\frac{1}{4} = \\frac{2}{8}$.
3. Dodaj liczniki. Mianownika nie ruszaj!

> Dwie ósemki to nie szesnastka. Od dodawania kawałki się nie kurczą.

## Skracanie, czyli mniej krojenia

Cztery ósemki pizzy to po prostu pół. Dziel licznik i mianownik przez tę samą liczbę, aż się nie da:

$\\frac{4}{8} = \\frac{2}{4} = \\frac{1}{2}$

Smakuje tak samo, a nóż ma wolne.

## Który kawałek jest większy

| para | wspólny mianownik | wygrywa |
|---|---|---|
| 1/3 i 1/4 | 4/12 i 3/12 | 1/3 |
| 2/3 i 3/4 | 8/12 i 9/12 | 3/4 |
| 3/6 i 4/8 | 12/24 i 12/24 | remis |

Przy równych licznikach wygrywa **mniejszy** mianownik: im mniej gości, tym większe kawałki.

## Pizza dla spóźnialskich

Zostało $\\frac{3}{8}$, a do drzwi dzwoni trzech kolegów. Każdy dostanie jedną ósmą.

Gdyby przyszło sześciu, każdą ósemkę trzeba przeciąć na pół: $\\frac{3}{8} : 6 = \\frac{1}{16}$.

Gdyby przyszło dwunastu, zamów drugą pizzę: 700 cm<sup>2</sup> dla tylu to za mało.`,
        materials: [
          { title: 'Ile to jest ćwierć?', kind: 'LINK', url: 'https://pl.wikipedia.org/wiki/Ułamek' },
          {
            title: 'Karta pracy: pizza do pokrojenia',
            kind: 'FILE',
            file: {
              name: 'pizza-karta-pracy.txt',
              text: '1. Pokrój pizzę na 12 kawałków i oddaj bratu jedną trzecią.\n2. Ile zostało, gdy pies porwał ćwiartkę reszty?\n3. Zapisz to jednym działaniem. Bez psa.',
            },
          },
          {
            title: 'Klucz do karty pracy',
            kind: 'FILE',
            file: { name: 'pizza-klucz.txt', text: '1. Bratu 4 kawałki.\n2. Zostało 6.\n3. 12 · 2/3 · 3/4 = 6' },
            forTeachers: true,
          },
        ],
      },
      {
        key: 'procenty',
        title: 'Procenty na wyprzedaży',
        description: 'Dlaczego 50% i jeszcze 50% taniej to nie za darmo.',
        topics: ['Procent liczby', 'Podwyżki i obniżki', 'Procent z procentu'],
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

> Po podwyżce o 20% i obniżce o 20% cena **nie** wraca do początku. Sprawdź na 100 zł.`,
        materials: [
          {
            title: 'Gazetka do zadań 1–3',
            kind: 'FILE',
            file: {
              name: 'gazetka.txt',
              text: 'Kalosze 80 zł, dziś −25%\nParasol 60 zł, przy dwóch drugi za pół ceny\nPeleryna dla psa 45 zł, cena stała, pies nie chce',
            },
          },
        ],
      },
      { key: 'ulamki-sprawdzian', title: 'Sprawdzian: ułamki i procenty', type: 'TEST' },
      { key: 'diagnoza', title: 'Co zostało po wakacjach?', type: 'TEST' },
    ],
  },
  {
    title: 'Potęgi i ich korzenie',
    lessons: [
      {
        key: 'potegi',
        title: 'Potęgi, czyli króliki',
        description: 'Dwa króliki w marcu. Ile marchewek kupić na wakacje?',
        topics: ['Co liczy wykładnik', 'Mnożenie i dzielenie potęg', 'Potęga potęgi'],
        note: `## Królików przybywa

Co miesiąc jest ich **trzy razy** więcej. Zaczynasz od jednej pary.

- po miesiącu: $3^1 = 3$ pary
- po dwóch: $3^2 = 9$
- po pięciu: $3^5 = 243$ – i ani jednej marchewki

### Zasady bez kucia

1. $a^m \\cdot a^n = a^{m+n}$ – tyle samo liczb, tylko w jednym rządku.
2. $a^m : a^n = a^{m-n}$ – skracasz to, co się powtarza.
3. $a^0 = 1$ – bo $a^3 : a^3$ to liczba podzielona przez samą siebie.

> $2^3$ to **8**, nie 6. Wykładnik mówi, ile dwójek mnożysz, a nie przez ile mnożysz dwójkę.`,
      },
      {
        key: 'pierwiastki',
        title: 'Pierwiastki bez bólu',
        description: 'Znasz pole kwadratowego trawnika. Ile metrów płotka kupić?',
        topics: ['Pierwiastek kwadratowy', 'Szacowanie', 'Wyłączanie czynnika przed pierwiastek'],
        note: `## Płotek wokół trawnika

Trawnik jest kwadratem o polu **49 m²**. Bok to liczba, która pomnożona przez samą siebie daje 49:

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
      {
        key: 'rownania',
        title: 'Równania z wagą kuchenną',
        description: 'Co zdejmiesz z jednej szalki, zdejmij i z drugiej.',
        topics: ['Równania równoważne', 'Przenoszenie wyrazów', 'Zadania z treścią'],
        note: `## Ile waży mąka?

Na lewej szalce 3 torebki mąki i 200 g cukru, na prawej 1700 g odważników. Waga stoi równo:

$3x + 200 = 1700$

1. Zdejmij cukier z **obu** stron: $3x = 1500$.
2. Podziel obie strony na trzy: $x = 500$.

Torebka waży pół kilo.

> Sprawdzenie trwa pięć sekund: $3 \\cdot 500 + 200 = 1700$. Zgadza się? To można piec.`,
      },
      { key: 'minutowka', title: 'Minutówka z potęg', type: 'TEST' },
      { key: 'potegi-sprawdzian', title: 'Sprawdzian: od potęg do równań', type: 'TEST' },
    ],
  },
  {
    title: 'Geometria z cyrklem w ręku',
    lessons: [
      {
        key: 'trojkaty',
        title: 'Pole trójkąta i żagiel',
        description: 'Ile materiału kupić, żeby łódka popłynęła, a reszty starczyło na worek.',
        topics: ['Podstawa i wysokość', 'Trójkąt rozwartokątny', 'Konstrukcja wysokości cyrklem'],
        note: `## Żagiel

Dół żagla ma 3 m, maszt 4 m. Trójkąt to **połowa prostokąta**:

$P = \\frac{3 \\cdot 4}{2} = 6$ m²

### Wysokość nie zawsze stoi w środku

W trójkącie rozwartokątnym wychodzi na zewnątrz. Nadal jest wysokością, tylko poszła na spacer.

### Na zajęcia weź

- cyrkiel, który jeszcze kręci,
- linijkę,
- ołówek twardszy niż charakter nauczyciela.`,
      },
      {
        key: 'pitagoras',
        title: 'Twierdzenie Pitagorasa i drabina',
        description: 'Jak wysoko sięgnie drabina i kto ją trzyma.',
        topics: ['Twierdzenie Pitagorasa', 'Przekątna prostokąta', 'Trójkąt 3, 4, 5'],
        note: `## Kot na dachu

Drabina ma 5 m, a jej nogi stoją 3 m od ściany. Jak wysoko sięga?

$\\sqrt{5^2 - 3^2} = \\sqrt{16} = 4$ m

Kot siedzi na wysokości 4,2 m. Trzeba poczekać, aż zgłodnieje.`,
      },
      {
        key: 'bryly',
        title: 'Ile zmieści pudełko po butach?',
        description: 'Objętość i pole powierzchni, sprawdzone na prawdziwych pudełkach.',
        topics: ['Objętość', 'Pole powierzchni', 'Siatki brył'],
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
