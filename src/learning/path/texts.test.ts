import { describe, expect, test } from 'vitest';
import { mainActionTarget, mainActionView, secondaryActions, secondaryView } from './actions';
import { completion, course, type Planned } from './course-for-tests';
import { heroCopy } from './hero';
import { lessonStatus, nodeA11yLabel, nodeMeta } from './labels';
import { findNode } from './next';
import { pathRows } from './rows';
import { completionRows, quizOutcome } from './todo';
import type { PathKind } from './types';

const openQuiz = { questionCount: 8 };
const done = { inClass: 'done' } as const;
const upcoming = { inClass: 'upcoming' } as const;
const selfPaced = { selfPaced: true };

describe('what the hero says', () => {
  const now = new Date(2025, 2, 4, 12);
  const nextClassAt = new Date(2025, 2, 5, 9, 5).toISOString();
  const lastClassAt = new Date(2025, 1, 27, 17).toISOString();
  const begun = { inClass: 'current' } as const;
  test.each<[string, Parameters<typeof course>, object, string, string]>([
    [
      'before a class',
      [[[upcoming]]],
      { nextClassAt },
      'Następna: A.',
      'Zajęcia jutro o 9:05. Przeczytaj notatkę przed zajęciami.',
    ],
    [
      'between two classes',
      [[[begun]]],
      { nextClassAt, lastClassAt },
      'A w toku.',
      'Zaczęliście ją w czw 27.02, dokończycie jutro o 9:05. Przejrzyj notatkę.',
    ],
    ['dates unknown', [[[begun]]], {}, 'A w toku.', 'Zaczęliście ją na zajęciach. Przejrzyj notatkę.'],
    ['all locked', [[[{ unlocked: false }]]], {}, 'Wszystko przed Tobą.', 'Pierwsze quizy odblokują się po zajęciach.'],
    ['nothing to learn', [[[]]], {}, 'Jeszcze nic tu nie ma.', 'Nauczyciel nie dodał jeszcze pytań do Twojego kursu.'],
    ['review of one lesson', [[[{ due: 7 }]], {}, { reviewDue: 7 }], {}, 'Powtórka czeka.', '7 pytań · ok. 2 min'],
    [
      'review of several',
      [[[{ due: 9 }, { due: 13 }]], {}, { reviewDue: 22 }],
      {},
      'Powtórka czeka.',
      '22 pytania z 2 lekcji · ok. 7 min',
    ],
    [
      'the very first step',
      [[[openQuiz]], {}, { streak: { days: 0, best: 0, todayDone: false } }],
      {},
      'Pierwszy krok.',
      'Zacznij od pierwszej lekcji — to kilka minut.',
    ],
    [
      'a lesson half learned',
      [[[{ ...openQuiz, mastery: 42.6 }]]],
      {},
      'Dokończ lekcję.',
      'Opanowanie 43% — jeszcze kilka sesji.',
    ],
    ['a new lesson', [[[{ questionCount: 25 }]]], {}, 'Czas na nowe.', '10 pytań · ok. 3 min'],
    [
      'mastered as far as it is open',
      [[[{ ...openQuiz, mastery: 90 }, { unlocked: false }]]],
      {},
      'Wszystko opanowane.',
      'Kolejne lekcje odblokują się po zajęciach. Powtórka utrwali to, co już umiesz.',
    ],
    [
      'a finished course',
      [[[{ ...openQuiz, completion: completion({ completed: true }) }]], selfPaced, { mistakes: 3 }],
      {},
      'Kurs ukończony.',
      'Wszystkie lekcje zaliczone. Powtórka utrwali to na dłużej.',
    ],
    [
      'a note to read',
      [[[{ completion: completion({ quiz: openQuiz }) }]], selfPaced],
      {},
      'Następna: A.',
      'Przeczytaj notatkę. Do zaliczenia: quiz.',
    ],
    [
      'a quiz to pass',
      [[[{ completion: completion({ quiz: { ...openQuiz, attempts: 1, bestPct: 60 } }) }]], selfPaced],
      {},
      'Quiz czeka.',
      'A: najlepszy wynik 60%, potrzebujesz 80%.',
    ],
  ])('%s', (_, given, dates, title, subtitle) => {
    const { path, practice, main } = course(...given);
    expect(heroCopy(practice, path, main, { now, ...dates })).toEqual({ title, subtitle });
  });
  test('a course whose lessons have nothing to practise says nothing', () => {
    const { path, practice, main } = course([[{}, { inClass: 'done' }]]);
    expect(heroCopy(practice, path, main, { now })).toBeNull();
  });
});

test('beside a class stand the review, the lesson that it follows, and the mistakes', () => {
  const half = { ...done, questionCount: 25, mastery: 40 };
  const { path, practice, main } = course([[done, half, upcoming, openQuiz]], {}, { reviewDue: 5, mistakes: 3 });
  const offers = secondaryActions(practice, path, main);
  expect(offers.map((offer) => secondaryView(offer, main))).toMatchObject([
    { title: 'Powtórka dnia · 5 pytań', subtitle: 'Pytania z wcześniejszych lekcji · ok. 2 min' },
    { title: 'Quiz: B', subtitle: '10 pytań · ok. 3 min' },
    { title: 'Popraw błędy · 3' },
  ]);
  expect(mainActionView(main)).toMatchObject({ label: 'Przygotuj się: C', a11y: 'Przygotuj się na zajęcia: C' });
  expect(mainActionTarget(main, 'c')).toEqual({ kind: 'lesson', lessonId: 'c' });
});

test('the line of the path is walked up to the current lesson, and never between modules', () => {
  const rows = pathRows(course([[done, done, upcoming, upcoming], [upcoming]]).path, 'd');
  const nodes = rows.filter((row) => row.type === 'node');
  expect(nodes.map(({ x, prevX, nextX }) => [prevX, x, nextX])).toEqual([
    [null, 0, 22],
    [0, 22, 36],
    [22, 36, 22],
    [36, 22, null],
    [null, 0, null],
  ]);
  expect(nodes.map(({ walkedIn, walkedOut }) => `${+walkedIn}${+walkedOut}`)).toEqual(['01', '11', '10', '00', '00']);
  expect(nodes.map(({ current, next }) => `${+current}${+next}`)).toEqual(['00', '00', '10', '01', '00']);
  expect(rows[0]).toMatchObject({ key: 'm-0', first: true, done: 2, lessons: 4, total: 0 });
});

test.each<[string, Planned, PathKind, string, string, string | undefined]>([
  [
    'learned in part',
    { questionCount: 5, mastery: 42.6, due: 3 },
    {},
    '43% opanowane',
    'A, opanowanie 43%, 3 do powtórki',
    undefined,
  ],
  ['locked', { unlocked: false }, {}, 'Po zajęciach', 'A, zablokowana. Odblokuje się po zajęciach.', 'zablokowana'],
  [
    'locked, self-paced',
    { unlocked: false },
    selfPaced,
    'Po zaliczeniu poprzedniej',
    'A, zablokowana. Odblokuje się po zaliczeniu poprzedniej.',
    'zablokowana',
  ],
  [
    'covered in class',
    { ...done, materials: [] },
    {},
    'Bez pytań',
    'A, bez pytań, zaliczona na zajęciach',
    'zaliczona',
  ],
  [
    'with tasks left',
    { completion: completion({ quiz: openQuiz, assignments: { total: 2, done: 0 } }) },
    selfPaced,
    'Do zaliczenia: quiz, 2 zadania',
    'A, bez pytań',
    'do zaliczenia',
  ],
  ['a test', { type: 'TEST' }, {}, 'Sprawdzian', 'A, sprawdzian', 'sprawdzian'],
])('a lesson %s is described', (_, lesson, kind, meta, spoken, status) => {
  const { path } = course([[lesson]], kind);
  const node = findNode(path, 'a')!;
  expect(nodeMeta(node, path.selfPaced)).toBe(meta);
  expect(nodeA11yLabel(node, false, path.byClasses, path.selfPaced)).toBe(spoken);
  expect(lessonStatus(node, false, path.byClasses, { now: 0 }, path.selfPaced)?.label).toBe(status);
});

test('the checklist is ready once every row is met', () => {
  const quiz = { ...openQuiz, passed: true, attempts: 2, bestPct: 90 };
  expect(completionRows(completion({ quiz }))).toMatchObject({
    ready: true,
    rows: [{ title: 'Quiz · 8 pytań', meta: 'zalicza 80% · najlepszy wynik 90% · 2 podejścia', action: null }],
  });
  expect(completionRows(completion({ quiz, assignments: { total: 2, done: 1 } })).ready).toBe(false);
  expect(completionRows(null).ready).toBe(false);
});

test.each([
  [{ passed: true, lessonCompleted: true }, 'Listy', 'Lekcja zaliczona — odblokowano: Listy'],
  [{ passed: true, lessonCompleted: true }, null, 'Lekcja zaliczona — to była ostatnia lekcja kursu'],
  [{ passed: true, lessonCompleted: true }, undefined, 'Lekcja zaliczona'],
  [{ passed: true, lessonCompleted: false }, null, 'Quiz zaliczony: 70%'],
  [{ passed: false, lessonCompleted: false }, null, 'Wynik 70% — potrzebujesz 80%'],
])('a quiz that ended with %o, %s: %s', (result, unlocked, title) => {
  expect(quizOutcome({ scorePct: 70, passPercent: 80, ...result }, unlocked)?.title).toBe(title);
});
