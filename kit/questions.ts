// A question of every type, with what makes its answer right.

import type { CorrectAnswer, ItemView, QuestionResponse, QuestionType, SessionItem } from '#/learning/sessions/types';

export type Sample = {
  name: string;
  item: SessionItem;
  right: QuestionResponse;
  wrong: QuestionResponse;
  correct: CorrectAnswer;
  explanation: string;
};

type Parts = Omit<Sample, 'item'> & Partial<SessionItem> & { prompt: string; view: ItemView };

const LOOP = ['for i in range(3):', '    if i == 1:', '        continue', '    print(i * 2)'];

/** DRAWING stands for a type that the app doesn't know yet. */
const QUESTIONS: Record<QuestionType | 'DRAWING', Parts[]> = {
  SINGLE: [
    {
      name: 'One option',
      prompt: 'Co wypisze ten program?',
      code: 'x = 7\nprint(x // 2)',
      view: {
        options: [
          { id: 'a', text: '3' },
          { id: 'b', text: '3.5' },
          { id: 'c', text: '4' },
          { id: 'd', text: 'Błąd, bo liczby nieparzystej nie da się podzielić na pół' },
        ],
      },
      right: { optionId: 'a' },
      wrong: { optionId: 'b' },
      correct: { optionIds: ['a'] },
      explanation: '`//` dzieli **całkowicie**: reszta przepada.\n- 7 // 2 to 3\n- 7 % 2 to 1',
    },
  ],
  MULTI: [
    {
      name: 'Any number of options',
      prompt: 'Które z tych zapisów tworzą listę?',
      fromStudentLesson: true,
      requeueOf: 0,
      view: {
        options: [
          { id: 'a', text: '[1, 2, 3]' },
          { id: 'b', text: '(1, 2, 3)' },
          { id: 'c', text: 'list("abc")' },
          { id: 'd', text: '{1, 2, 3}' },
        ],
      },
      right: { optionIds: ['a', 'c'] },
      wrong: { optionIds: ['a', 'd'] },
      correct: { optionIds: ['a', 'c'] },
      explanation: 'Nawiasy klamrowe tworzą zbiór, a okrągłe krotkę.',
    },
  ],
  TRUE_FALSE: [
    {
      name: 'True or false',
      prompt: 'Suma kątów w każdym trójkącie na płaszczyźnie wynosi $180^\\circ$.',
      view: {},
      right: { value: true },
      wrong: { value: false },
      correct: { value: true },
      explanation: 'Na kuli byłoby inaczej: tam suma jest większa.',
    },
  ],
  TEXT: [
    {
      name: 'A typed text',
      prompt: 'Jak po angielsku powiesz „motyl”?',
      view: {},
      right: { text: 'butterfly' },
      wrong: { text: 'butterfree' },
      correct: { accepted: ['butterfly', 'a butterfly'] },
      explanation: '',
    },
    {
      name: 'The output of a program',
      prompt: 'Co pojawi się w konsoli?',
      code: 'print("ha" * 3)',
      view: {},
      right: { text: 'hahaha' },
      wrong: { text: 'ha*3' },
      correct: { accepted: ['hahaha'] },
      explanation: 'Mnożenie napisu powtarza go.',
    },
  ],
  NUMBER: [
    {
      name: 'A number',
      prompt: 'Przekątna kwadratu o boku $1$ cm. Ile to w przybliżeniu?',
      view: { unit: 'cm' },
      right: { text: '1,41' },
      wrong: { text: '2' },
      correct: { value: 1.41, tolerance: 0.01, unit: 'cm' },
      explanation: 'To $\\sqrt{2}$.',
    },
  ],
  GAPS: [
    {
      name: 'Gaps with a bank of words',
      prompt: 'Uzupełnij zdania o Wiśle.',
      view: {
        gapCount: 3,
        text: 'Wisła ma źródło w [[0]], płynie przez [[1]] i wpada do [[2]].\n\nTo najdłuższa rzeka w Polsce.',
        bank: ['Bałtyku', 'Beskidach', 'Odry', 'Warszawę', 'Wrocław'],
      },
      right: { values: ['Beskidach', 'Warszawę', 'Bałtyku'] },
      wrong: { values: ['Beskidach', 'Wrocław', 'Odry'] },
      correct: { values: ['Beskidach', 'Warszawę', 'Bałtyku'] },
      explanation: 'Wrocław leży nad Odrą.',
    },
    {
      name: 'Gaps to type into',
      prompt: 'Wpisz formy czasownika „być”.',
      view: { gapCount: 3, text: 'I [[0]] a student. She [[1]] my sister, and we [[2]] from Gdańsk.' },
      right: { values: ['am', 'is', 'are'] },
      wrong: { values: ['am', 'are', 'is'] },
      correct: { values: ['am', 'is', 'are'], accepted: [['am', "'m"], ['is'], ['are']] },
      explanation: '',
    },
    {
      name: 'Gaps in code',
      prompt: 'Funkcja ma zwrócić większą z dwóch liczb. Czego brakuje?',
      view: {
        code: true,
        gapCount: 3,
        text: '[[0]] wieksza(a, b):\n    if a [[1]] b:\n        return a\n    [[2]] b  # tu trafią też liczby równe sobie, więc wynik zawsze jest dobry',
        bank: ['def', 'return', '>', '<', 'print'],
      },
      right: { values: ['def', '>', 'return'] },
      wrong: { values: ['def', '<', 'return'] },
      correct: { values: ['def', '>', 'return'], caseSensitive: true },
      explanation: 'Z `<` zwracałaby mniejszą.',
    },
  ],
  ORDER: [
    {
      name: 'Words in their order',
      prompt: 'Ułóż pytanie.',
      view: { mode: 'TOKENS', items: ['you', 'Have', 'been', 'ever', 'London?', 'to'] },
      right: { items: ['Have', 'you', 'ever', 'been', 'to', 'London?'] },
      wrong: { items: ['Have', 'you', 'been', 'ever', 'to', 'London?'] },
      correct: { items: ['Have', 'you', 'ever', 'been', 'to', 'London?'] },
      explanation: '',
    },
    {
      name: 'Lines in their order',
      prompt: 'Program ma wypisać `0` i `4`. Ułóż jego wiersze.',
      view: { mode: 'LINES', items: [3, 1, 0, 2].map((place) => LOOP[place] ?? '') },
      right: { items: LOOP },
      wrong: { items: [0, 3, 1, 2].map((place) => LOOP[place] ?? '') },
      correct: { items: LOOP },
      explanation: '`continue` przechodzi od razu do następnego obrotu pętli.',
    },
  ],
  MATCH: [
    {
      name: 'Pairs',
      prompt: 'Połącz stolicę z krajem.',
      view: {
        left: ['Paryż', 'Lizbona', 'Praga', 'Reykjavík'],
        right: ['Czechy', 'Islandia', 'Francja', 'Portugalia'],
      },
      right: { pairs: { Paryż: 'Francja', Lizbona: 'Portugalia', Praga: 'Czechy', Reykjavík: 'Islandia' } },
      wrong: { pairs: { Paryż: 'Francja', Lizbona: 'Czechy', Praga: 'Portugalia', Reykjavík: 'Islandia' } },
      correct: { pairs: { Paryż: 'Francja', Lizbona: 'Portugalia', Praga: 'Czechy', Reykjavík: 'Islandia' } },
      explanation: '',
    },
    {
      name: 'Pairs with equal partners',
      prompt: 'Jakiego typu jest wynik?',
      view: { left: ['7 / 2', '7 // 2', 'len("kot")'], right: ['int', 'float', 'int'] },
      right: { pairs: { '7 / 2': 'float', '7 // 2': 'int', 'len("kot")': 'int' } },
      wrong: { pairs: { '7 / 2': 'int', '7 // 2': 'int', 'len("kot")': 'float' } },
      correct: { pairs: { '7 / 2': 'float', '7 // 2': 'int', 'len("kot")': 'int' } },
      explanation: 'Zwykłe dzielenie zawsze daje `float`.',
    },
  ],
  FLASHCARD: [
    {
      name: 'A flashcard',
      prompt: 'to give up',
      view: { back: 'poddać się, zrezygnować\n\n*Never give up!*' },
      right: { known: true },
      wrong: { known: false },
      correct: {},
      explanation: '',
    },
  ],
  DRAWING: [
    {
      name: 'A type to come',
      prompt: 'Narysuj wykres funkcji $y = x^2$.',
      view: {},
      right: {},
      wrong: {},
      correct: {},
      explanation: '',
    },
  ],
};

export const SAMPLES = Object.entries(QUESTIONS)
  .flatMap(([type, samples]) => samples.map((parts) => ({ type: type as QuestionType, ...parts })))
  .map(({ name, right, wrong, correct, explanation, ...item }, index): Sample => ({
    name,
    item: { position: index + 1, questionId: name, ...item },
    right,
    wrong,
    correct,
    explanation,
  }));
