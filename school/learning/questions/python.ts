/*
 * Holds the Python questions by lesson key, built with the same helpers as the maths ones and
 * merged with them in index.ts. Keys have to differ between the subjects, because they end up in
 * one object there. Many questions show a short program, and the stored answer is what that
 * program prints, worked out by hand: nothing here runs it. Whoever edits a program must therefore
 * work out the answer again, along with the explanation and the wrong options.
 */
import { flashcard, gaps, match, multi, number, order, single, text, trueFalse, type Question } from './question.ts';

/**
 * The last argument is a plain explanation or, when there is a program to show, an object with
 * `code` and `explanation`; `gaps` asks for a code look through `view`. Line breaks and leading
 * spaces inside the strings are part of the Python, so the indents in `order` items must stay.
 * Answers follow from the code: x = 5 passes both x > 3 and x > 4, so both words are printed and
 * the right place is 2, and nalesniki(4) gives 4 · 3 = 12, at place 1. In `match`, a key like '3'
 * is enumerated before the others, wherever it is written.
 */
export const python: Record<string, Question[]> = {
  zmienne: [
    single('Co wypisze program?', ['3', '2', 'zycia - 1'], 1, {
      code: 'zycia = 3\nzycia = zycia - 1\nprint(zycia)',
      explanation: 'Wyjmij trójkę z pudełka, odejmij jeden, włóż z powrotem.',
    }),
    trueFalse('Znak `=` pyta, czy dwie rzeczy są równe.', false, 'O nic nie pyta, tylko wkłada. Pyta `==`.'),
    text('Co pojawi się w konsoli?', ['hahaha'], {
      code: 'print("ha" * 3)',
      explanation: 'Mnożenie powtarza napis. Dowcipy też.',
    }),
    match(
      'Co siedzi w pudełku?',
      { '"3"': 'napis', '3': 'liczba całkowita', '3.0': 'liczba z przecinkiem' },
      'Cudzysłów zamienia wszystko w napis.',
    ),
    multi(
      'Które nazwy zmiennych Python przyjmie bez syczenia?',
      ['kot_2', '2_kot', 'drugiKot', 'drugi kot'],
      [0, 2],
      'Nazwa nie zaczyna się od cyfry i nie ma w niej spacji.',
    ),
    gaps('Przywitaj się z Zofią.', 'imie = "Zofia"\n[[print]]("Cześć,", [[imie]])', ['Zofia', 'drukuj', '"imie"'], {
      view: { code: true },
      explanation: 'Bez cudzysłowu Python zagląda do pudełka.',
    }),
  ],
  warunki: [
    gaps(
      'Naucz kota mówić.',
      'if miska [[==]] "pusta":\n    print("MIAU!")\n[[else]]:\n    print("Nie znam cię.")',
      ['=', 'inaczej'],
      { view: { code: true }, explanation: 'Dwa znaki pytają, jeden wkłada.' },
    ),
    order(
      'Kot ma miauczeć tylko w nocy. Ułóż program.',
      ['godzina = 3', 'if godzina < 6:', '    print("MIAU!")', 'else:', '    print("chrr")'],
      'LINES',
      'Wcięte wiersze należą do warunku nad nimi.',
    ),
    single('Co wypisze program?', ['duże', 'większe', 'duże i większe'], 2, {
      code: 'x = 5\nif x > 3:\n    print("duże")\nif x > 4:\n    print("większe")',
      explanation: 'To dwa osobne pytania i na oba odpowiedź brzmi „tak”.',
    }),
    trueFalse('Po `else` trzeba dopisać warunek.', false, '`else` bierze wszystko, co zostało. Warunek ma `elif`.'),
    number('Ile wypisze `print(True + True)`?', 2, '', 'Prawda liczy się jak jedynka. Dwie prawdy to dwa.'),
    flashcard('`elif`', 'a jeśli nie tamto, to może to'),
  ],
  petle: [
    number('Ile razy wąż zasyczy?', 5, '', {
      code: 'for i in range(5):\n    print("sss")',
      explanation: '`range(5)` daje 0, 1, 2, 3 i 4, czyli pięć obrotów.',
    }),
    single('Jakie liczby daje `range(3)`?', ['1, 2, 3', '0, 1, 2', '0, 1, 2, 3'], 1, 'Od zera, a trójki już nie ma.'),
    order(
      'Ułóż odliczanie do startu rakiety.',
      ['n = 3', 'while n > 0:', '    print(n)', '    n = n - 1', 'print("Start!")'],
      'LINES',
      'Gdyby `n` się nie zmniejszało, rakieta stałaby do dziś.',
    ),
    gaps(
      'Która pętla do czego?',
      '[[for]] powtarza znaną liczbę razy, a [[while]] dopóki warunek jest [[prawdziwy]].',
      ['if', 'fałszywy'],
      '',
    ),
    trueFalse(
      '`while True:` samo się kończy po stu obrotach.',
      false,
      'Skończy je `break`, Ctrl+C albo rachunek za prąd.',
    ),
    text(
      'Którym słowem wyjdziesz z pętli przed końcem?',
      ['break'],
      '`continue` tylko przeskakuje do następnego obrotu.',
    ),
  ],
  listy: [
    single('Co wypisze program?', ['mleko', 'chleb', 'czekolada'], 2, {
      code: 'zakupy = ["mleko", "chleb", "czekolada"]\nprint(zakupy[-1])',
      explanation: 'Indeks −1 to ostatni element. Czekolada zawsze jest na końcu.',
    }),
    number('Który indeks ma pierwszy element listy?', 0, '', 'Programiści liczą od zera, nawet schody.'),
    match(
      'Co robi z listą?',
      { 'append("lody")': 'dokłada na koniec', 'pop()': 'zabiera ostatni', 'len(zakupy)': 'liczy elementy' },
      '',
    ),
    multi(
      'Co tworzy listę?',
      ['[1, 2, 3]', '(1, 2, 3)', 'list("abc")', '{1, 2, 3}'],
      [0, 2],
      'Nawiasy okrągłe dają krotkę, a klamrowe zbiór.',
    ),
  ],
  funkcje: [
    single('Co wypisze program?', ['4', '12', 'naleśniki'], 1, {
      code: 'def nalesniki(osoby):\n    return osoby * 3\n\nprint(nalesniki(4))',
      explanation: 'Cztery osoby, po trzy naleśniki.',
    }),
    text('Od jakiego słowa zaczyna się przepis na funkcję?', ['def'], 'Od *define*, czyli „określ”.'),
    trueFalse('Funkcja bez `return` oddaje `None`.', true, 'Bez talerza wszystko ląduje na podłodze.'),
    order(
      'Ułóż funkcję i jej użycie.',
      ['def podwoj(x):', '    wynik = x * 2', '    return wynik', 'print(podwoj(21))'],
      'LINES',
      'Wyjdzie 42, a to podobno odpowiedź na wszystko.',
    ),
  ],
};
