/*
 * Holds the Python course as plain data: two modules, from variables to functions, with a test at
 * the end. Its notes are Markdown with Python examples inside, stored as text and not run here.
 * lessons.ts copies each lesson into a built one with an id, the course and a position.
 */
import type { Programme } from './programme.ts';

/**
 * Backticks inside a note are escaped, both in the code fences and around inline code, because a
 * bare one would end the template literal. The indentation within the fences is part of the Python
 * shown and must stay. The game board in `petle` is an ordinary string, where `\n` makes real line
 * breaks: four rows of ten characters, which line up only while they stay equally long.
 * `python-sprawdzian` is a test, so `lessonsOf` gives six lessons and `taughtLessonsOf` five.
 */
export const python: Programme = [
  {
    title: 'Pierwsze syknięcia',
    lessons: [
      {
        key: 'zmienne',
        title: 'Zmienne, czyli pudełka z etykietą',
        description: 'Program też musi gdzieś trzymać swoje rzeczy.',
        topics: ['Nazwa i wartość', 'Napisy i liczby', 'print'],
        note: `## Pudełko i etykieta

\`\`\`python
imie = "Zofia"
zycia = 3
print(imie, "ma jeszcze", zycia, "życia")
\`\`\`

Znak \`=\` o nic nie pyta, tylko **wkłada** wartość do pudełka.

- Napis trzymaj w cudzysłowie, liczbę bez.
- \`zycia = zycia - 1\` znaczy: wyjmij, odejmij, włóż z powrotem.`,
      },
      {
        key: 'warunki',
        title: 'if, czyli gdyby kot umiał programować',
        description: 'Program, który podejmuje decyzje. Czasem nawet dobre.',
        topics: ['if i else', 'Porównania', 'Wcięcia'],
        note: `## Kot przy misce

\`\`\`python
if miska == "pusta":
    print("MIAU!")
else:
    print("Nie znam cię.")
\`\`\`

Dwa znaki \`==\` pytają, jeden \`=\` wkłada.

**Wcięcie** to nie ozdoba: po nim Python poznaje, co należy do warunku.`,
      },
      {
        key: 'petle',
        title: 'Pętle, czyli jeszcze raz to samo',
        description: 'Jeszcze raz to samo. I jeszcze raz to samo.',
        topics: ['for i range', 'while', 'Jak wyjść z pętli'],
        note: `## Kara w dwóch linijkach

Pan kazał napisać sto razy „Nie będę karmić węża na lekcji”?

\`\`\`python
for i in range(100):
    print("Nie będę karmić węża na lekcji")
\`\`\`

\`while\` powtarza, **dopóki** warunek jest prawdziwy. Jeśli nic go nie zmienia, program nigdy się nie skończy. Ctrl+C ratuje życie.`,
        materials: [
          {
            title: 'Plansza do gry w węża',
            kind: 'FILE',
            file: { name: 'plansza.txt', text: '##########\n#  ooo>  #\n#     *  #\n##########' },
          },
        ],
      },
    ],
  },
  {
    title: 'Wąż rośnie',
    lessons: [
      {
        key: 'listy',
        title: 'Listy i zakupy',
        description: 'Jedna zmienna, a w niej cały koszyk.',
        topics: ['Indeksy od zera', 'append i pop', 'Pętla po liście'],
        note: `## Koszyk

\`\`\`python
zakupy = ["mleko", "chleb"]
zakupy.append("czekolada")
print(zakupy[0])  # mleko, bo liczymy od zera
\`\`\`

Ostatni element to \`zakupy[-1]\`. Czekolada jest zawsze na końcu i zawsze znika pierwsza.`,
      },
      {
        key: 'funkcje',
        title: 'Funkcje, czyli przepis na naleśniki',
        description: 'Napisz raz, smaż bez końca.',
        topics: ['def i return', 'Parametry', 'Po co dzielić program'],
        note: `## Przepis

\`\`\`python
def nalesniki(osoby):
    return osoby * 3

print(nalesniki(4))
\`\`\`

Parametr to składnik, \`return\` to talerz. Bez talerza wszystko ląduje na podłodze.`,
      },
      { key: 'python-sprawdzian', title: 'Sprawdzian: wąż na wolności', type: 'TEST' },
    ],
  },
];
